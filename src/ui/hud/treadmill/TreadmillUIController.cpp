#include <cmath>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "services/panelmanager/BaseUIController.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/treadmill/ITreadmillUIController.h"
#include "ui/hud/treadmill/ITreadmillView.h"

namespace Vontra::Zan::Mission::Hud {

class TreadmillUIController final : public BaseUIController, public virtual ITreadmillUIController {
    COMPONENT()

    Inject<ITreadmillView> view;
    Inject<ICommonGameView> commonGameView;

    int timeInt = 0;  // s
    int totalCoins = 0, currentCoins = 0, multiplyCoef = 0;
    bool needUpdateInfo = false;

    void OnOpen() override {
        BaseUIController::OnOpen();
        commonGameView->Close();  // who comes back from the menu finds both open
        needUpdateInfo = true;
    }
    void OnFrame() override {
        if (!IsOpened() || !std::exchange(needUpdateInfo, false)) return;
        view->ShowInfo(timeInt, totalCoins, currentCoins, multiplyCoef);
    }
    void Set(int& number, int value) {
        if (std::exchange(number, value) != value) needUpdateInfo = true;
    }

    float CurrentTime() const override { return static_cast<float>(timeInt); }
    void SetCurrentTime(float value) override {
        Set(timeInt, std::isfinite(value) && value > 0 ? static_cast<int>(value) : 0);
    }
    int TotalCoins() const override { return totalCoins; }
    void SetTotalCoins(int value) override { Set(totalCoins, value); }
    int CurrentCoins() const override { return currentCoins; }
    void SetCurrentCoins(int value) override { Set(currentCoins, value); }
    int MultiplyCoef() const override { return multiplyCoef; }
    void SetMultiplyCoef(int value) override { Set(multiplyCoef, value); }

    void ShowAddition(int effectIndex) override {
        view->ShowAddition(static_cast<EffectAddition>(Clamp(effectIndex, 0, 2)));
    }
};

}  // namespace Vontra::Zan::Mission::Hud
