#pragma once

#include "combat/universaldialing/IUniversalDialer.h"
#include "core/container/Inject.h"
#include "engine/math/Bounds.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::UniversalDialing {

/// Sends away whatever moves by itself where a place is needed. Whoever holds the thing decides how it goes.
class AreaCleaner {
public:
    void SetLayerMask(const LayerMask& mask) { checkLayerMask = mask; }

    void Clear(Vec3 worldPos, float radius, bool forceClear) const;
    // For those who live longer than the mission whose things they send away.
    void Clear(Vec3 worldPos, float radius, const IUniversalDialer& dialer, bool forceClear) const;
    void Clear(const Bounds& bounds, Quat rotation, const IUniversalDialer& dialer, bool forceClear) const;

private:
    void Clear(const Volume& volume, Vec3 center, float radius, const IUniversalDialer& dialer, bool forceClear) const;

    Inject<Queries> queries;
    InjectAll<IUniversalDialer> universalDialers;  // none outside of missions
    LayerMask checkLayerMask;
};

}  // namespace Vontra::Zan::Mission::UniversalDialing
