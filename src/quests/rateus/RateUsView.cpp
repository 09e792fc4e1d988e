#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "quests/rateus/IRateUsAnswers.h"
#include "quests/rateus/IRateUsUIController.h"
#include "quests/rateus/IRateUsView.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Mission::RateUs {

class RateUsView final : public BaseView, public virtual IRateUsView {
    COMPONENT()

    static constexpr int MinimumMarketRate = 5;  // stars

    Color FIELD(activeColor, Color(1, 0.92156863f, 0.015686275f, 1));
    Color FIELD(nonActiveColor, Color(1, 1, 1, 1));
    std::vector<Ref<Image>> FIELD(rateStars);
    std::vector<std::string> FIELD(emoteIcons, {}, "Drawing");  ///< by stars, from none on

    Ref<Image> PART(iconForEmotion);
    Ref<Object> PART(mainPanel);
    Ref<Object> PART(commentPanel);
    Ref<TextInput> PART(commentField);
    Ref<Text> PART(gemsRewardText);
    Ref<Button> PART(rateButton);

    Inject<IRateUsUIController> controller;
    Inject<IRateUsAnswers> answers;

    int rate = MinimumMarketRate;

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*controller; }
    int GetRate() const override { return rate; }

    void Open() override {
        if (IsActive()) return;
        const int gems = answers->GetGemsReward();
        gemsRewardText->SetText(std::to_string(gems));
        gemsRewardText->Owner().SetActive(gems > 0);
        SetStars(MinimumMarketRate);
        ShowReasons(false);
        BaseView::Open();
        rateButton->TakeFocus();
    }
    void ShowReasons(bool status) {
        mainPanel->SetActive(!status);
        commentPanel->SetActive(status);
        commentField->SetText("");
    }

    void HANDLER(SetStars)(int stars) {
        rate = stars;
        for (int star = 0; const Ref<Image>& each : rateStars) {
            each->SetColor(star++ < stars ? activeColor : nonActiveColor);
        }
        iconForEmotion->SetDrawing(emoteIcons.at(stars));
    }
    void HANDLER(Rate)() { rate >= MinimumMarketRate ? answers->RateUsOnButtonClick() : ShowReasons(true); }
    void HANDLER(NoThanks)() { answers->RememberLaterOnButtonClick(); }
    void HANDLER(RememberLater)() { answers->RememberLaterOnButtonClick(); }
    void HANDLER(SendRateUsReason)(EventRateUs reason) { answers->SendRateUsEvent(reason); }
    void HANDLER(CloseCommentPanel)() { answers->CloseCommentPanel(); }
    void HANDLER(SendComment)() {
        const std::string& text = commentField->GetText();
        const size_t begin = text.find_first_not_of(" \t\n"), end = text.find_last_not_of(" \t\n");
        if (begin != std::string::npos) answers->SendComment(text.substr(begin, end - begin + 1));
    }
};

}  // namespace Vontra::Zan::Mission::RateUs
