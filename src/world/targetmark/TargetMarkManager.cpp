#include <algorithm>
#include <list>

#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/render/camera/Camera.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "ui/hud/ITargetMarksUIController.h"
#include "world/map/IMapMarks.h"
#include "world/targetmark/ITargetMarkManager.h"
#include "world/targetmark/ScreenBand.h"
#include "world/targetmark/TargetMarkContainer.h"

namespace Vontra::Zan::Mission::TargetMark {

class TargetMarkManager final : public Component, public virtual ITargetMarkManager, public virtual IPostResolved {
    COMPONENT()

    Inject<Hud::ITargetMarksUIController> uiController;
    Inject<ICameraManager> cameraManager;
    Inject<IPlayerManager> playerManager;
    Inject<Map::IMapMarks> mapMarks;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IDatabaseManager> databaseManager;

    static constexpr float MarkTimeOut = 0.5f;  // s

    std::list<TargetMarkContainer> markContainers;  // they stay in place: the screen refers to them

    Ref<Object> defaultTarget;
    Vec3 defaultPoint;                           // in the world; as seen from the target while there is one
    double lastTargetUpdateTime = -MarkTimeOut;  // s, unscaled
    int mapMarkId = -1;

    void PostResolved() override { mapMarkId = idGenerator->GetUniqueID(); }

    // The one of where he has to go

    void SetDefaultTarget(Object& target, Vec3 shift) override {
        defaultTarget = &target;
        defaultPoint = shift;
    }
    void UpdateSetDefaultTargetPoint(Vec3 point) override {
        defaultTarget = {};
        defaultPoint = point;
        ShowDefaultTarget(point, Quat());
    }
    void ShowDefaultTarget(Vec3 point, Quat rotation) {
        lastTargetUpdateTime = GetTime().UnscaledNow();
        mapMarks->SetMapIcon(mapMarkId, Map::MapIconType::QuestTarget, point, rotation,
                             Map::MapIconTemplateType::Common);
    }
    void ClearDefaultTarget() override {
        defaultTarget = {};
        lastTargetUpdateTime = -MarkTimeOut;
        uiController->ClearMark();
    }

    // Those of things with an id

    TargetMarkContainer* Find(int id) {
        const auto found = std::ranges::find(markContainers, id, &TargetMarkContainer::ID);
        return found == markContainers.end() ? nullptr : &*found;
    }
    const TargetMarkContainer* Find(int id) const { return const_cast<TargetMarkManager*>(this)->Find(id); }

    void SetTarget(const std::string& targetType, int targetID, Vec3 position, Vec3 offset) override {
        TargetMarkContainer* mark = Find(targetID);
        if (mark && mark->MarkName() != targetType) {
            RemoveTargetMark(targetID);
            mark = nullptr;
        }
        if (!mark) {
            mark = &markContainers.emplace_back(targetID, databaseManager->GetInfo<TargetMarkInfo>(targetType));
            mark->AlwaysShowDistance = targetType == "Danger";
            uiController->AddTargetMark(*mark);
        }
        mark->MoveTo(position, GetTime());
        mark->Offset = offset;
        mark->LastUpdateTime = GetTime().Now();
    }
    void RemoveTargetMark(int targetID) override {
        TargetMarkContainer* const mark = Find(targetID);
        if (!mark) return;
        uiController->RemoveTargetMark(*mark);
        markContainers.remove_if([&](const TargetMarkContainer& each) { return &each == mark; });
    }
    TargetMarkObject* GetMarkObjectByID(int id) const override {
        const TargetMarkContainer* const mark = Find(id);
        return mark ? uiController->GetTargetMarkObject(*mark) : nullptr;
    }
    std::optional<std::string> IsIDMarked(int id) const override {
        const TargetMarkContainer* const mark = Find(id);
        return mark ? std::optional(mark->MarkName()) : std::nullopt;
    }

    Vec3 DefaultPlace() const { return defaultTarget ? defaultTarget->Pose().Position() + defaultPoint : defaultPoint; }
    std::vector<ShownMark> GetShownMarks() const override {
        std::vector<ShownMark> marks;
        if (GetTime().UnscaledNow() - lastTargetUpdateTime <= MarkTimeOut) marks.push_back({"", DefaultPlace()});
        for (const TargetMarkContainer& each : markContainers) marks.push_back({each.MarkName(), each.WorldPosition});
        return marks;
    }

    void OnStep() override {
        if (defaultTarget) {
            ShowDefaultTarget(DefaultPlace(), defaultTarget->Pose().Rotation());
        }
        std::vector<int> old;
        for (const TargetMarkContainer& each : markContainers) {
            if (GetTime().Now() - each.LastUpdateTime >= MarkTimeOut) {
                old.push_back(each.ID());
            } else if (each.Info().mapIconType != Map::MapIconType::None) {
                mapMarks->SetMapIcon(each.ID(), each.Info().mapIconType, each.WorldPosition, {},
                                     Map::MapIconTemplateType::Common);
            }
        }
        for (const int id : old) RemoveTargetMark(id);
    }

    /// After the camera, else the marks would tremble.
    void OnAfterFrame() override {
        const auto* const camera = FindComponent<engine::Camera>(cameraManager->GetGameCameraTransform());
        const View view = camera->GetSeenView();
        const Vec3 player = playerManager->GetPlayerPosition();
        for (TargetMarkContainer& each : markContainers) {
            const Vec3 place = each.SeenPosition(GetTime()) + each.Offset;
            each.ScreenPosition = MarkerPosition(view, place);
            each.DistanceToPlayer = static_cast<int>(Distance(place, player));
            each.ScreenPosUpdated = true;
        }
        if (GetTime().UnscaledNow() - lastTargetUpdateTime > MarkTimeOut) return uiController->ClearMark();
        const Vec3 place = defaultTarget ? defaultTarget->Pose().Seen().origin + defaultPoint : defaultPoint;
        uiController->SetMarkPosition(MarkerPosition(view, place), RoundToInt(Distance(place, player)));
    }
};

}  // namespace Vontra::Zan::Mission::TargetMark
