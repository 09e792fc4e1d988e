#pragma once

#include <string>
#include <utility>

#include "monetization/iap/IIAPView.h"
#include "tests/services/panelmanager/FakeView.h"

namespace Vontra {

/// A shop that writes down what he was sent to it for.
struct FakeIAPView : FakeView<IIAPView> {
    std::string news;

    std::string Take() { return std::exchange(news, {}); }
    void Open(IAPViewTab tab, int amount) override { news += ToText(tab) + " " + std::to_string(amount) + ", "; }
    void Open(IAPViewTab tab, CloseAfterBuying) override { news += ToText(tab) + ", "; }
    void ScrollToItem(const std::string& id) override { news += "to " + id + ", "; }
    Color GetTierColor(int) const override { return {}; }
};

}  // namespace Vontra
