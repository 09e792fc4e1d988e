#pragma once

#include "core/Names.h"
#include "engine/render/surfaces/MeshView.h"

namespace engine {
class Scene;
}

namespace Vontra::Zan::Mission::Vehicle {

/// A strip of rubber on the ground, made of edges of two points each. It stays for a while and fades.
class TireMark {
public:
    static constexpr int VertexCount = 200;

    TireMark(Scene& scene, const Material& material);
    ~TireMark();
    TireMark(const TireMark&) = delete;

    MeshData mesh;        ///< in the world; say so when it has changed
    float FadeTime = -1;  ///< s until it begins to fade; below 0: it is still being made

    void MeshChanged();
    void UpdateProcess(float delta);
    bool IsHidden() const { return alpha <= 0; }

private:
    Ref<MeshView> view;
    bool fading = false;
    float alpha = 1;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
