/*
 * Answers balloon queries as if no balloon existed: each ID is denied, and hits, removals and
 * blows have no effect. Registration alone fails loudly.
 */
#include <stdexcept>

#include "core/Manager.h"
#include "world/balloons/IAerostatManager.h"

namespace Vontra::StandIns {

/// Nothing hangs on balloons yet.
class Balloons final : public Component, public virtual IAerostatManager {
    COMPONENT()

    bool IsContainsID(int) const override { return false; }
    void Hit(int, int, float, DamageType, Vec3, Vec3, BodyPartType) override {}
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }
    EntityType GetTargetType() const override { return EntityType::PDO; }
    Object* Drag(int, Vec3, float) override { return nullptr; }
    // The return type is a reference, so no empty answer is possible, as the null from Drag is.
    Zan::Mission::Aerostat::Ballon& RegisterAerostat(int, Zan::Mission::Aerostat::IAerostatMover&) override {
        throw std::logic_error("there are no balloons yet");
    }
    void RemoveBallon(Zan::Mission::Aerostat::Ballon*) override {}
    void ForceBlow(int) override {}
};

}  // namespace Vontra::StandIns
