#pragma once

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Text.h"
#include "npc/brawl/BrawlInfoForView.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Mission::Hud {

/// The score of a brawl, and how long it still lasts unless he does something.
class BrawlUIPanel final : public Component, public virtual IBean {
    COMPONENT()
public:
    void Show(const BrawlScore::BrawlInfoForView& info) {
        score->SetText(localizationManager->Translate("Score:") + " " + std::to_string(info.Score));
        record->SetText(localizationManager->Translate("Record:") + " " + std::to_string(info.Record));
        ShowGain(*currency, info.CurrencyIcon, info.CurrencyAmount);
        ShowGain(*reputation, info.ReputationIcon, info.ReputationValue);
        longestTime = timeLeft = static_cast<float>(info.TimeToAggressive);
    }
    /// Takes the place of the score for a moment.
    void ShowMessage(const std::string& message) {
        title->SetText(localizationManager->Translate(message));
        titleTime = TitleLasts;
        ShowTitle(true);
    }

private:
    static constexpr float TitleLasts = 1.5f;  // s

    static void ShowGain(Text& text, const std::string& icon, int amount) {
        text.Owner().SetActive(amount > 0);
        text.SetIcon(icon);
        text.SetText(std::to_string(amount));
    }
    void ShowTitle(bool status) {
        title->Owner().SetActive(false);  // it slides in each time
        title->Owner().SetActive(status);
        score->Owner().SetActive(!status);
    }
    void OnFrame() override {
        const float delta = GetTime().Delta();
        timeLeft = Max(timeLeft - delta, 0);
        timeBar->SetShare(longestTime > 0 ? timeLeft / longestTime : 0);
        if (titleTime > 0 && (titleTime -= delta) <= 0) ShowTitle(false);
    }

    Inject<ILocalizationManager> localizationManager;

    Ref<Text> PART(title);
    Ref<Text> PART(score);
    Ref<Text> PART(record);
    Ref<Text> PART(currency);
    Ref<Text> PART(reputation);
    Ref<Bar> PART(timeBar);

    float longestTime = 0, timeLeft = 0, titleTime = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Hud
