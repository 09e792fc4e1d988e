#pragma once

#include "core/container/Inject.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ShopItemInfo.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

/// Tells, once for each tier, that a player has bought something of a kind, and that he has all of it.
class PurchaseAnalytics {
public:
    void Count(const ShopItemInfo& boughtItem);

private:
    bool IsAllSameItemsBought(const ShopItemInfo& boughtItem) const;
    void SendOnce(Analytics::AnalyticsEventType type, const std::string& tier);

    Inject<Analytics::IAnalyticsManager> analyticsManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Storage::IStorageManager> storageManager;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
