#pragma once

#include <memory>

#include "combat/weapon/WeaponInfo.h"
#include "core/Names.h"

namespace Vontra::Zan::Mission::Inventory {

/// What a weapon is in the player's hands: its record, with what he is good at and with its level.
class ResultingWeapon : public virtual IWeapon {
public:
    explicit ResultingWeapon(const WeaponInfo& info) : values(info), info(info) {}
    virtual ~ResultingWeapon() = default;

    const WeaponInfo& Info() const { return info; }
    const std::string& GetName() const override { return info.GetName(); }
    const std::string& Icon() const override { return info.icon; }
    const WeaponValues& Values() const override { return values; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return info.statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return info.IsConsiderStatsOnEquip(); }
    /// Back to what the record says, but for the clip.
    virtual void FillWeaponFields() { values = info; }

    WeaponValues values;

private:
    const WeaponInfo& info;
};

class MeleeResultingWeapon final : public ResultingWeapon {
public:
    explicit MeleeResultingWeapon(const MeleeWeaponInfo& info) : ResultingWeapon(info), info(info) {}
    const std::vector<Asset<MeleeFightMoveInfo>>& MeleeFightMoveInfos() const { return info.meleeFightMoveInfos; }

private:
    const MeleeWeaponInfo& info;
};

class RangedResultingWeapon : public ResultingWeapon, public virtual IRangeWeapon {
public:
    explicit RangedResultingWeapon(const RangeWeaponInfo& info) : ResultingWeapon(info), range(info), info(info) {
        RangedResultingWeapon::SetCartridgeAmmo(info.CartridgeAmmo());
    }
    const RangeWeaponInfo& RangeInfo() const { return info; }
    const RangeWeaponValues& Range() const override { return range; }
    const AttackModifications& Modifications() const override { return modifications; }
    int RecoilForce() const override { return info.RecoilForce(); }
    Template ProjectilePrefab() const override { return info.ProjectilePrefab(); }
    int CartridgeAmmo() const override { return cartridgeAmmo.GetValue(); }
    void SetCartridgeAmmo(int value) const override { cartridgeAmmo.SetValue(value); }
    void FillWeaponFields() override {
        ResultingWeapon::FillWeaponFields();
        range = info;
        modifications = {};
    }

    RangeWeaponValues range;
    AttackModifications modifications;

private:
    const RangeWeaponInfo& info;
    mutable DoubleProtectedInt cartridgeAmmo;
};

class ProjectileResultingWeapon final : public RangedResultingWeapon {
public:
    explicit ProjectileResultingWeapon(const ProjectileWeaponInfo& info) : RangedResultingWeapon(info) {}
};

}  // namespace Vontra::Zan::Mission::Inventory

namespace Vontra {
using namespace Zan::Mission::Inventory;
}
