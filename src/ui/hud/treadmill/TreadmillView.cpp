#include <cstdio>

#include "engine/animation/Animator.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Text.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/treadmill/ITreadmillUIController.h"
#include "ui/hud/treadmill/ITreadmillView.h"

namespace Vontra::Zan::Mission::Hud {

class TreadmillView final : public BaseView, public virtual ITreadmillView {
    COMPONENT()

    Inject<ITreadmillUIController> controller;

    Ref<Text> PART(timeText);
    Ref<Text> PART(currentCoinsText);
    Ref<Text> PART(totalCoinsText);
    Ref<Text> PART(additionText);
    Ref<Animator> PART(addition);

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }

    void ShowInfo(int time, int totalCoins, int currentCoins, int multiply) override {
        char text[32];
        std::snprintf(text, sizeof text, "%02d:%02d", time / 60, time % 60);
        timeText->SetText(text);
        currentCoinsText->SetText(std::to_string(currentCoins) + " <color=#FF0000FF>x" + std::to_string(multiply) +
                                  "</color>");
        totalCoinsText->SetText(std::to_string(totalCoins));
    }
    void ShowAddition(EffectAddition effectAddition) override {
        additionText->SetText(currentCoinsText->GetText());
        addition->SetTrigger(ToText(effectAddition));
    }
};

}  // namespace Vontra::Zan::Mission::Hud
