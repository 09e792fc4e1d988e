#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Text.h"
#include "npc/brawl/BrawlInfoForView.h"

namespace Vontra::Zan::Mission::Hud {

/// The score of a brawl.
class BrawlUIPanel final : public Component {
    COMPONENT()
public:
    void Show(const BrawlScore::BrawlInfoForView& info) {
        score->SetText(std::to_string(info.Score));
        record->SetText(std::to_string(info.Record));
        ShowGain(*currency, info.CurrencyIcon, info.CurrencyAmount);
        ShowGain(*reputation, info.ReputationIcon, info.ReputationValue);
    }
    void ShowMessage(const std::string& message) { title->SetText(message); }

private:
    static void ShowGain(Text& text, const std::string& icon, int amount) {
        text.Owner().SetActive(amount > 0);
        text.SetIcon(icon);
        text.SetText(std::to_string(amount));
    }

    Ref<Text> PART(title);
    Ref<Text> PART(score);
    Ref<Text> PART(record);
    Ref<Text> PART(currency);
    Ref<Text> PART(reputation);
};

}  // namespace Vontra::Zan::Mission::Hud
