#pragma once

#include "core/runtimeid/RuntimeID.h"
#include "engine/platform/store/Store.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "tests/ManagerTest.h"
#include "tests/monetization/FakeAdsManager.h"
#include "tests/monetization/FakeIAPView.h"
#include "tests/services/FakeTimeManager.h"
#include "tests/services/storage/StorageFixture.h"

/// A store in which a test decides how each purchase ends, and the rest of what the shop needs.
struct ShopNeighbours : Store,
                        Tracked,
                        FakeTimeManager,
                        IRuntimeGeneratorID,
                        IGameNotificationsManager,
                        IAnalyticsManager {
    StoreListener* listener = nullptr;
    std::vector<std::string> asked;
    std::vector<int64_t> confirmed;
    int notices = 0;

    void SendProducts() {
        std::vector<Product> products;
        for (const char* id :
             {"small", "large", "huge", "odd", "first", "welcome", "again", "small1", "small2", "club"}) {
            products.push_back({id, "1 TEST", "1", "TEST"});
        }
        listener->ProductsArrived(products);
    }

    void Connect(StoreListener& newListener) override { listener = &newListener; }
    void Disconnect() override {}
    void Buy(const std::string& product) override { asked.push_back(product); }
    void Confirm(int64_t number) override { confirmed.push_back(number); }

    DateTime GetCurrentDateTime() const override { return *now; }

    int GetUniqueID() override { return 1; }

    int RegisterGameNotification(GameNotificationParametrs) override { return notices = 1; }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int) override { notices = 0; }
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }

    void SendEvent(AnalyticsEventType, const std::string&) override {}
    void SendEventParams(AnalyticsEventType, const std::string&, const Value::Map&) override {}
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SetAnalyticsEnabled(bool) override {}
};

/// The shop in one run of the game after another.
struct ShopFixture : StorageFixture {
    std::unique_ptr<ShopNeighbours> shop;
    FakeAdsManager adverts;
    FakeIAPView view;
    IStorageManager* storage = nullptr;

    ~ShopFixture() { test.reset(); }  // its manager takes leave of the store

    template <class... Fakes>
    IIAPManager& StartShop(Fakes&... fakes) {
        test.reset();
        shop = std::make_unique<ShopNeighbours>();
        storage = &Start(*shop, adverts, view, fakes...);
        auto& manager = test->Start<IIAPManager>("{iapDatabase: 'Test'}");
        shop->SendProducts();
        return manager;
    }
};
