#include "combat/universaldialing/AreaCleaner.h"

#include <algorithm>

#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IUniversalDialer.h"

namespace Vontra::Zan::Mission::UniversalDialing {

void AreaCleaner::Clear(Vec3 worldPos, float radius, bool forceClear) const {
    for (const IUniversalDialer& dialer : universalDialers) Clear(worldPos, radius, dialer, forceClear);
}

void AreaCleaner::Clear(Vec3 worldPos, float radius, const IUniversalDialer& dialer, bool forceClear) const {
    Clear(Sphere{worldPos, radius}, worldPos, radius, dialer, forceClear);
}

void AreaCleaner::Clear(const Bounds& bounds, Quat rotation, const IUniversalDialer& dialer, bool forceClear) const {
    Clear(Box{bounds.center, bounds.half, rotation}, bounds.center, bounds.half.Length(), dialer, forceClear);
}

void AreaCleaner::Clear(const Volume& volume, Vec3 center, float radius, const IUniversalDialer& dialer,
                        bool forceClear) const {
    std::vector<int> found;  // who goes may take others along
    for (const Collider* const collider : queries->Overlap(volume, {checkLayerMask, Triggers::Ignored})) {
        const int id = EntityIdOf(*collider);
        if (id != -1 && std::ranges::find(found, id) == found.end()) found.push_back(id);
    }
    for (const int id : found)
        dialer.Dial<IDynamicObjectHolder>(id).ClearAreaFromObject(id, center, radius, forceClear);
}

}  // namespace Vontra::Zan::Mission::UniversalDialing
