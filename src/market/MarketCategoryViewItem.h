#pragma once

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "market/IMarketContents.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Market {

/// A kind of goods: a tab of the market.
class MarketCategoryViewItem final : public Component {
    COMPONENT()
    Inject<ILocalizationManager> localizationManager;

public:
    void Repaint(const MarketCategoryInfo& info) {
        Text& text = *FindComponent<Text>(Owner());
        text.SetIcon(info.Icon);
        text.SetText(localizationManager->Translate(info.NameKey));
        FindComponent<Panel>(Owner())->SetChosen(info.IsSelected);
    }
    void OnClick(Action<void()> action) {
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(action));
    }
};

}  // namespace Vontra::Zan::Global::Market
