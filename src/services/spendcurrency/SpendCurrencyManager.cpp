#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/numbers/AddCapped.h"
#include "monetization/iap/IIAPView.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::SpendCurrency {

class SpendCurrencyManager final : public Component, public virtual ISpendCurrencyManager {
    COMPONENT()

    static constexpr const char* ParamNameForAnalytics = "ObjectName";

    Inject<IStorageManager> storageManager;
    Inject<IIAPView> iapView;
    Inject<IAnalyticsManager> analyticsManager;

    OrderedMap<std::string, SpendCurrencyContainer> refused;  // by currency: the last request, unless it was paid

    bool TryToSpendCurrency(const SpendCurrencyContainer& container) override {
        const int64_t missing = int64_t{container.Amount} - storageManager->GetItemCount(container.Currency);
        if (missing > 0) {
            refused[container.Currency] = container;
            iapView->Open(container.Currency == Currencies::Gems ? IAPViewTab::Gems : IAPViewTab::Credits,
                          AddCapped(0, missing));
            return false;
        }
        refused.Remove(container.Currency);  // gems may buy the money that he was short of
        storageManager->SetItemCount(container.Currency, AddCapped(0, -missing));
        return true;
    }

    void ActionAfterReceivingMoreCurrencyByIAP(const std::string& currency) override {
        const SpendCurrencyContainer request = refused[currency];
        refused.Remove(currency);  // the spender may ask for more
        if (!request.Spender) return;
        request.Spender->MoreCurrencyReceived();
        CountPurchase(request);
    }
    void CountPurchase(const SpendCurrencyContainer& request) {
        const Value::Map object{{ParamNameForAnalytics, request.ID}};
        switch (request.Type) {
            case SpendCurrencyPurposeType::Timer:
                return analyticsManager->SendEvent(AnalyticsEventType::IAPForTimerSkip);
            case SpendCurrencyPurposeType::Item:
                return analyticsManager->SendEventParams(AnalyticsEventType::IAPForBuyItem, "", object);
            case SpendCurrencyPurposeType::Consumables:
                return analyticsManager->SendEvent(AnalyticsEventType::IAPForBuyCnsmbls);
            case SpendCurrencyPurposeType::Build:
                return analyticsManager->SendEventParams(AnalyticsEventType::IAPForBuild, "", object);
            case SpendCurrencyPurposeType::Other:
                return;
        }
    }
};

}  // namespace Vontra::Zan::Global::SpendCurrency
