#include "engine/render/Stage.h"

namespace engine {

void Stage::SetSky(const void* owner, const Sky& sky) {
    ForgetSky(owner);
    skies.push_back({owner, sky});
}

void Stage::ForgetSky(const void* owner) {
    std::erase_if(skies, [&](const OwnedSky& each) { return each.owner == owner; });
}

}  // namespace engine
