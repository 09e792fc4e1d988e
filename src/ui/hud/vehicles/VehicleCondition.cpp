#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "quests/questmanager/IQuestVehicles.h"
#include "ui/hud/IGameMessages.h"

namespace Vontra::Zan::Mission::Hud {

/// On a bar: how much his vehicle still bears, or the quest, if it wants it whole. When the next crash may be the last,
/// he is warned.
class VehicleCondition final : public Component, public virtual IBean {
    COMPONENT()

    static constexpr float Danger = 0.25f;      // of what it can bear
    static constexpr float BlinkPeriod = 0.4f;  // s

    Ref<Image> FIELD(blinker);
    std::string FIELD(warningIcon, "", "Drawing");

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IGameMessages> gameMessages;
    Inject<IQuestVehicles> questVehicles;

    bool isWarned = false;

    void OnFrame() override {
        const auto* const mode = currentActorProcessor->GetCurrentActorWithVehicle();
        if (!mode || !mode->IsVehicleInited()) return;
        const float least = static_cast<float>(questVehicles->GetLeastVehicleHealth(mode->GetVehicleID())) / 100;
        const float health = mode->GetVehicleHP() / Max(mode->GetVehicleMaxHP(), 1.0f);
        const float share = (health - least) / Max(1 - least, 0.01f);
        FindComponent<Bar>(Owner())->SetShare(share);
        const bool isInDanger = share < Danger;
        if (isInDanger && !isWarned) gameMessages->CreateInGameMessage("", MessageType::HealthPack, warningIcon);
        isWarned = isInDanger;
        blinker->SetAlpha(isInDanger ? PingPong(static_cast<float>(GetTime().Now()) / BlinkPeriod, 1) : 0);
    }
};

}  // namespace Vontra::Zan::Mission::Hud
