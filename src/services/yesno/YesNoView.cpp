/*
 * Shows a dialog with up to two buttons and an optional closing one, and pauses the game while it
 * is open. The methods that take a question all end in a configuration, which is painted onto the
 * parts after the view has opened. Buttons and Close end in Answer, which takes the chosen action
 * out, clears the configuration, closes the view and lets time run on before it calls the action.
 * The exception is a question that pops up while another is being replaced: it is closed without
 * any action.
 */
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "quests/questmanager/CanStartQuestResult.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra::Zan::Common::YesNo {

class YesNoView final : public BaseView, public virtual IYesNoView, public virtual ITimeScaleChanger {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeScaleManager> timeScaleManager;

    Ref<Panel> PART(firstButton);
    Ref<Panel> PART(secondButton);
    Ref<Object> PART(closeButton);
    Ref<Image> PART(topImage);
    Ref<Text> PART(messageText);

    YesNoViewConfig config;  // of the question that is open

    ViewType GetViewType() const override { return ViewType::PopUp; }

    void OpenWithSpecificConfig(YesNoViewConfig viewConfig) override {
        Open();
        // Only after Open, because closing an earlier question there clears the configuration.
        Paint(std::move(viewConfig));
    }
    void OpenWithStandardConfig(const std::string& message, Action<void()> yesAction,
                                Action<void()> noAction) override {
        OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "YES", .IsHighlight = true, .ClickAction = std::move(yesAction)},
            .SecondButtonConfig = {.ButtonTextKey = "NO", .ClickAction = std::move(noAction)},
            .MessageKey = message,
        });
    }
    void OpenForNotAvailableQuest(CanStartQuestResult condition) override {
        // No click action is given, so OK merely closes. Results other than the two named here get
        // the general message.
        OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "OK"},
            .SecondButtonConfig = {.Disactive = true},
            .MessageKey = condition == CanStartQuestResult::NeedExitFromVehicle ? "CantStartQuestLeaveVehicleMessageKey"
                          : condition == CanStartQuestResult::NeedLeaveFromCops
                              ? "CantStartQuestLeaveFromCopsMessageKey"
                              : "CantStartQuestMessageKey",
        });
    }

    void OpenExample() override { OpenWithStandardConfig("No Ads push", {}, {}); }  // the longest
    void Open() override {
        if (IsActive()) Close();
        // Closing question A runs its closing action, which may open question B; B is then shut
        // directly, so its own action does not run and cannot open yet another.
        if (IsActive()) CloseView();  // what the old question's end asks gives way, too
        BaseView::Open();
        timeScaleManager->Pause(*this);
    }
    void CloseView() {
        BaseView::Close();
        timeScaleManager->Resume(*this);
    }

    /// Without an answer.
    void Close() override { Answer(config.CloseButtonEnable ? config.CloseButtonAction : Second().ClickAction); }
    void HANDLER(FirstButtonClick)() { Answer(config.FirstButtonConfig.ClickAction); }
    void HANDLER(SecondButtonClick)() { Answer(Second().ClickAction); }
    void HANDLER(CloseButtonClick)() { Answer(config.CloseButtonAction); }
    YesNoViewButtonConfig& Second() { return config.SecondButtonConfig; }

    void Answer(Action<void()>& chosen) {
        // Taken out first: chosen refers into config, so clearing that would wipe the action
        // before it could run.
        const Action<void()> action = std::move(chosen);
        config = {};  // the action may ask the next question
        // Not Close, which would come back here without end.
        CloseView();
        if (action) action();
    }

    void Paint(YesNoViewConfig viewConfig) {
        config = std::move(viewConfig);
        PaintButton(*firstButton, config.FirstButtonConfig);
        PaintButton(*secondButton, config.SecondButtonConfig);
        FindComponent<Button>(FirstChoice().Owner())->TakeFocus();
        closeButton->SetActive(config.CloseButtonEnable);
        topImage->SetDrawing(config.TopImage);
        topImage->Owner().SetActive(!config.TopImage.empty());
        messageText->SetText(config.NotTranslateMessage ? config.MessageKey
                                                        : localizationManager->Translate(config.MessageKey));
    }
    void PaintButton(Panel& button, const YesNoViewButtonConfig& look) {
        button.Owner().SetActive(!look.Disactive);
        if (look.Disactive) return;
        // IsVip outranks IsHighlight.
        button.SetStyle(look.IsVip ? "vip" : look.IsHighlight ? "go" : "plain");
        Text& text = *FindComponent<Text>(button.Owner());
        text.SetText(localizationManager->Translate(look.ButtonTextKey) + look.ButtonAdditionalText);
        text.SetIcon(look.ButtonSprite);
    }
    /// Where keys begin.
    const Panel& FirstChoice() const {
        const YesNoViewButtonConfig &first = config.FirstButtonConfig, &second = config.SecondButtonConfig;
        if (first.Disactive) return *secondButton;
        // With the first highlighted and the second marked IsFirstChoice, keys begin on the
        // second; if the first is marked as well, on the first. For the standard question, where
        // only YES is highlighted, it is the first.
        const bool isSecond = !first.IsFirstChoice && (second.IsFirstChoice || second.IsHighlight);
        return isSecond && !second.Disactive ? *secondButton : *firstButton;
    }
};

}  // namespace Vontra::Zan::Common::YesNo
