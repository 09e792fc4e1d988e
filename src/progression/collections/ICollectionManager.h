#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::Pickups {
struct CollectionPickup;
}

namespace Vontra::Zan::Common::Items {
struct CollectionInfo;
}

namespace Vontra::Zan::Global::Collection {

using Common::Items::CollectionInfo;

/// What the player collects, piece by piece.
class ICollectionManager : public virtual IBean {
public:
    /// The piece that lies at that place for ever has not been taken yet.
    virtual bool IsNeedSpawnStaticPickup(Vec3 pos) const = 0;
    /// He can still use one.
    virtual bool IsCanDropCollectionPickup(const Mission::Pickups::CollectionPickup& info) const = 0;
    virtual void CollectionPickupTaked(const Mission::Pickups::CollectionPickup& pickup, Vec3 pos) = 0;

    /// Of a set: how often he has completed it.
    virtual int GetCollectedCount(const CollectionInfo& collectionInfo) const = 0;
    virtual bool IsCollectionRewardReady(const CollectionInfo& collectionInfo) const = 0;
    virtual bool IsCollectedAndRewardTaked(const CollectionInfo& collectionInfo) const = 0;
    virtual float GetCollectionProgress(const CollectionInfo& collectionInfo) const = 0;  ///< 1: all, more: spare parts
    /// Ready or not: ask before.
    virtual void CollectReward(const CollectionInfo& collectionInfo) = 0;
};

}  // namespace Vontra::Zan::Global::Collection

namespace Vontra {
using namespace Zan::Global::Collection;
}
