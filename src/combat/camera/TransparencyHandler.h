#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/data/Describe.h"
#include "engine/math/Curve.h"
#include "engine/math/Scalar.h"
#include "engine/render/Material.h"

namespace Vontra::Zan::Mission::Camera {

struct TransparencyProcessInfo {
    float FIELD(fadeDistance, 0, "m");                        ///< 0: nobody fades
    Curve FIELD(fadeCurve, Curve::Linear({{0, 1}, {1, 0}}));  ///< alpha by how far the camera has come in, from 0 to 1
};

/// Lets whom the camera follows fade when it comes into him.
class TransparencyHandler {
public:
    void SetMaterials(std::vector<Material> all) {
        std::erase_if(all, [](const Material& each) { return !each.Has("_Color"); });
        materials = std::move(all);
        shown = 1;
    }
    void ClearMaterials() {
        Show(1);  // nobody else would
        materials.clear();
    }
    void Process(const TransparencyProcessInfo& info, float distance) {
        if (info.fadeDistance <= 0) return;
        Show(Clamp01(info.fadeCurve.Evaluate((info.fadeDistance - distance) / info.fadeDistance)));
    }
    float Alpha() const { return shown; }

private:
    void Show(float alpha) {
        if (alpha == shown) return;
        shown = alpha;
        for (Material& each : materials) {
            Color color = each.GetColor("_Color");
            color.a = alpha;
            each.SetColor("_Color", color);
        }
    }

    std::vector<Material> materials;
    float shown = 1;  // their alpha
};

}  // namespace Vontra::Zan::Mission::Camera
