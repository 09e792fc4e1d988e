#pragma once

#include "engine/objects/World.h"
#include "tests/stage/Strider.h"

/// Walks to one place after another, wherever chance wants.
class Wanderer final : public engine::Component {
    COMPONENT()
    engine::Vec3 FIELD(area, engine::Vec3(8, 0, 20), "m");  ///< half its size

    void OnFrame() override {
        auto& strider = *engine::FindComponent<Strider>(Owner());
        if (!strider.IsThere()) return;
        engine::Random& chance = GetWorld().GetRandom();
        const float x = chance.Range(-area.x, area.x), z = chance.Range(-area.z, area.z);
        strider.GoTo({x, 0, z}, chance.Range(0.3f, 1.2f));
    }
};
