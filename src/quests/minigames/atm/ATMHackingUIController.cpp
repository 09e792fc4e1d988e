#include <algorithm>
#include <cmath>

#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "quests/minigames/atm/IATMHackingActor.h"
#include "quests/minigames/atm/IATMHackingUIController.h"
#include "quests/minigames/atm/IATMHackingView.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/timescale/ITimeScaleManager.h"

namespace Vontra::Zan::Mission::ATMHackingUI {

class ATMHackingUIController final : public BaseUIController,
                                     public virtual IATMHackingUIController,
                                     public ITimeScaleChanger {
    COMPONENT()

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IATMHackingView> atmHackingView;
    Inject<ICameraManager> cameraManager;
    Inject<IATMHackingActor> atmHackingActor;

    struct Segment {
        Vec2 start, direction;
        float length = 0;
    };

    std::vector<Vec2> scheme;
    std::vector<Segment> segments;
    int time = -1;  // s, that the view shows
    float criticalDistance = 1;
    Vec2 lastPosition;  // up to which the handle's way was looked at

    void OnOpen() override {
        BaseUIController::OnOpen();
        cameraManager->SetCameraState(false);
        timeScaleManager->Pause(*this);
    }
    void OnClose() override {
        if (!IsOpened()) return;  // the back button closes the view, and then the game does
        BaseUIController::OnClose();
        cameraManager->SetCameraState(true);
        timeScaleManager->Resume(*this);
    }
    void OnClosedByBackButton() override { atmHackingActor->HackingViewClosedByInput(); }

    void SetCriticalDistance(float value) override { criticalDistance = value; }
    void SetScheme(const std::vector<Vec2>& newScheme) override {
        scheme = newScheme;
        segments.clear();
        for (size_t i = 1; i < scheme.size(); ++i) {
            const Vec2 way = scheme[i] - scheme[i - 1];
            segments.push_back({scheme[i - 1], way.Normalized(), way.Length()});
        }
        atmHackingView->ClearGraphicScheme();
        atmHackingView->CreateGraphicScheme(scheme, 2 * criticalDistance);
        atmHackingView->SetStartHandlePosition(scheme.front());
        ResetScheme();
    }
    void ResetScheme() override {
        atmHackingView->ResetPosition();
        lastPosition = atmHackingView->GetHandlePosition();
    }

    bool CheckDistance() override {
        constexpr float DeltaCount = 10;  // looks for each width of the line
        const Vec2 position = atmHackingView->GetHandlePosition();
        const Vec2 way = position - lastPosition;
        const float length = way.Length(), delta = criticalDistance / DeltaCount;
        for (float passed = delta; passed < length; passed += delta) {
            if (!IsOnPath(lastPosition + way * (passed / length))) return false;
        }
        lastPosition = position;
        return IsOnPath(position);
    }
    bool IsOnPath(Vec2 point) const {
        return std::ranges::any_of(segments, [&](const Segment& segment) {
            const Vec2 way = point - segment.start;
            const float along = Dot(way, segment.direction);
            if (Distance(way, segment.direction * along) > criticalDistance) return false;
            return along < 0 ? way.Length() < criticalDistance : along <= segment.length;
        });
    }
    bool CheckDestination() override {
        return !scheme.empty() && Distance(atmHackingView->GetHandlePosition(), scheme.back()) < criticalDistance;
    }

    void SetTime(float value) override {
        const int seconds = std::isfinite(value) && value > 0 ? static_cast<int>(value) : 0;
        if (std::exchange(time, seconds) != seconds) atmHackingView->SetTime(seconds);
    }
};

}  // namespace Vontra::Zan::Mission::ATMHackingUI
