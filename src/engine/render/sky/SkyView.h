#pragma once

#include "engine/data/Assets.h"
#include "engine/render/StagePart.h"
#include "engine/render/sky/Sky.h"

namespace engine {

/// Lights the world while it is enabled; of several, the one enabled last.
class SkyView final : public StagePart {
    COMPONENT()

    Asset<Sky> FIELD(sky);
    float FIELD(sunHeading, -1, "degrees");  ///< where the sun stands here, clockwise from z; below 0: as the sky says

public:
    void SetSky(Asset<Sky> value);

private:
    void Show(Stage& stage) override;
    void Hide() override;
    void Refresh() override {}

    Stage* stage = nullptr;
};

}  // namespace engine
