#pragma once

#include "engine/ui/graphics/Graphic.h"

namespace engine {

class Level;

/// How far something has come: {Bar: {share: 0.4, color: "red"}}. A slider in the same rectangle says the share itself.
class Bar final : public Graphic {
    DECLARE_COMPONENT()
    float FIELD(share, 0);
    float FIELD(gain, 0);         ///< share that an upgrade would add; below 0: that it would take away
    int FIELD(notches, 0);        ///< equal parts that it is cut into
    bool FIELD(hasThumb, false);  ///< it can be moved

public:
    void SetShare(float value);
    void SetGain(float value);
    void SetNotches(int value);

private:
    void OnEnabled() override;
    Color ColorOn(const Ground& ground) const override;
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;

    const Level* level = nullptr;
};

}  // namespace engine
