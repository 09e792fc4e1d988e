#include "core/Manager.h"
#include "progression/collections/ICollectionManager.h"

namespace Vontra::StandIns {

/// There is nothing to collect.
class CollectionManager final : public Component, public virtual ICollectionManager {
    COMPONENT()

    bool IsNeedSpawnStaticPickup(Vec3) const override { return false; }
    bool IsCanDropCollectionPickup(const Zan::Mission::Pickups::CollectionPickup&) const override { return false; }
    void CollectionPickupTaked(const Zan::Mission::Pickups::CollectionPickup&, Vec3) override {}
    int GetCollectedCount(const CollectionInfo&) const override { return 0; }
    bool IsCollectionRewardReady(const CollectionInfo&) const override { return false; }
    bool IsCollectedAndRewardTaked(const CollectionInfo&) const override { return false; }
    float GetCollectionProgress(const CollectionInfo&) const override { return 0; }
    void CollectReward(const CollectionInfo&) override {}
};

}  // namespace Vontra::StandIns
