#pragma once

#include "engine/objects/ObjectReader.h"
#include "services/light/ILightManager.h"

namespace Vontra::Zan::Global::Light {

/// Names the lights of its location: skies, and whatever shines only while the location is shown.
class LocationLightsHelper final : public Component, public virtual ILight {
    COMPONENT()

    std::vector<Ref<Object>> FIELD(lights);

    void ToggleLight(bool status) override {
        for (const Ref<Object>& light : lights) {
            if (light) light->SetActive(status);
        }
    }
    LightType GetLightType() const override { return LightType::Location; }
};

}  // namespace Vontra::Zan::Global::Light
