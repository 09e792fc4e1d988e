#pragma once

#include "engine/ui/graphics/Graphic.h"

namespace engine {

class Level;

/// Shows a toggle, or a slider with two positions.
class Switch final : public Graphic {
    COMPONENT()
    std::string FIELD(on, "ON");
    std::string FIELD(off, "OFF");
    std::string FIELD(onIcon, "icons/tick");
    std::string FIELD(offIcon, "icons/cross");

public:
    void SetTexts(std::string newOn, std::string newOff);

private:
    void OnEnabled() override;
    void FindNames() override;
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;

    const Level* level = nullptr;
    const Drawing* onDrawing = nullptr;
    const Drawing* offDrawing = nullptr;
};

}  // namespace engine
