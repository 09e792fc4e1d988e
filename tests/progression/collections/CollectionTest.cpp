#include "progression/collections/ICollectionManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/items/CollectionInfo.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/storage/IStorageManager.h"
#include "tests/Game.h"
#include "tests/ManagerTest.h"
#include "world/pickups/PickupInfo.h"

using namespace Vontra;

namespace {

struct Finds : Game {
    ICollectionManager& collections = Get<ICollectionManager>();
    IDatabaseManager& database = Get<IDatabaseManager>();
    const CollectionPickup& egg = database.GetInfo<CollectionPickup>("Pickup/Collection/Faberge");
    const CollectionInfo& eggs = database.GetInfo<CollectionInfo>("Collection/Faberge");

    void Take(const CollectionPickup& piece, int count) {
        for (int i = 0; i < count; ++i) collections.CollectionPickupTaked(piece, Vec3(100.0f + i, 0, 0));
    }
    size_t Notices() { return Get<IGameNotificationsManager>().GetActualNotifications().size(); }
};

}  // namespace

TEST_CASE_FIXTURE(Finds, "a piece is known by its rounded place, and lies there only once") {
    collections.CollectionPickupTaked(egg, {12.5f, -3.5f, 7.49f});
    CHECK_FALSE(collections.IsNeedSpawnStaticPickup({12, -4, 7}));
    CHECK(collections.IsNeedSpawnStaticPickup({13, -4, 7}));
}

TEST_CASE_FIXTURE(Finds, "a full collection wants no more pieces, and pays once") {
    const size_t before = Notices();
    Take(egg, eggs.maxCount - 1);
    CHECK(Notices() == before + 1);  // of the last piece
    CHECK(collections.IsCanDropCollectionPickup(egg));
    CHECK_FALSE(collections.IsCollectionRewardReady(eggs));
    Take(egg, 2);
    CHECK(Notices() == before + 2);
    CHECK_FALSE(collections.IsCanDropCollectionPickup(egg));
    CHECK(collections.GetCollectedCount(eggs) == eggs.maxCount);
    CHECK(collections.IsCollectionRewardReady(eggs));

    collections.CollectReward(eggs);
    CHECK(collections.IsCollectedAndRewardTaked(eggs));
    CHECK_FALSE(collections.IsCollectionRewardReady(eggs));
}

TEST_CASE_FIXTURE(Finds, "what is found beyond a complete set counts for the next one") {
    const auto& set = database.GetInfo<CollectionSetInfo>("Collection/Sets/CopSet");
    for (const CollectionPickup* const piece : database.GetAllInfoByType<CollectionPickup>()) {
        const bool isPart =
            std::ranges::count(set.collectionsInSet, piece->collectionName, &CollectionInSet::CollectionName);
        if (!isPart) continue;
        Take(*piece, 1);
        CHECK(collections.IsCanDropCollectionPickup(*piece));
        Take(*piece, 1);
    }
    for (const int paid : {1, 2}) {
        CHECK(collections.IsCollectionRewardReady(set));
        collections.CollectReward(set);
        CHECK(collections.GetCollectedCount(set) == paid);
    }
    CHECK_FALSE(collections.IsCollectionRewardReady(set));
}
