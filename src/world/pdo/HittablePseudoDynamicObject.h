#pragma once

#include "world/pdo/PseudoDynamicObject.h"

namespace Vontra::Zan::Mission::PDOManager {

struct PDOHitEffect {
    DamageType FIELD(damageType);
    std::string FIELD(HitEffect, "None", "VisualEffect");
    std::string FIELD(SoundEffect, "None", "SoundTypes");
};

/// Has health, and is gone without it until the player comes back.
class HittablePseudoDynamicObject : public PseudoDynamicObject {
    COMPONENT()

    float FIELD(maxHP, 100, nullptr, {0.01, 1e6});
    bool FIELD(dynamicOnHit);
    float FIELD(minHpPercentForDynamic, 1, nullptr, {0, 1});  ///< share of its health that is left when a hit moves it
    bool FIELD(notDestroyable);
    std::vector<PDOHitEffect> FIELD(hitEffects);

public:
    void Hit(int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir);

    void SetUpPDO(const PDONeighbours& newNeighbours) override;
    PDOType GetPDOType() const override { return PDOType::Hittable; }

protected:
    void ResetPDO() override;
    virtual void OnPDODestroy() { Vanish(); }

    int LastHitID = -1;  ///< who hit it last

private:
    void PlayHitEffect(DamageType damageType, Vec3 hitPos, Vec3 hitDir) const;

    float currentHP = 0;
    bool isDestoyed = false;
};

}  // namespace Vontra::Zan::Mission::PDOManager

namespace Vontra {
using namespace Zan::Mission::PDOManager;
}
