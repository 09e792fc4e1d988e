#pragma once

#include "engine/math/Curve.h"

namespace Vontra::Zan::Mission::Player {

/// A weight that rises, stays, and falls.
class WeightCurve {
public:
    static constexpr float UsualRise = 0.15f, UsualFall = 0.2f;  // s

    /// Only the rise keeps its length.
    void Reshape(float rise, float stay, float fall) {
        MoveKey(2, rise + stay, 1);
        MoveKey(3, rise + stay + fall, 0);
    }
    void Reshape(float stay) { Reshape(UsualRise, stay, UsualFall); }
    float At(double time) const { return curve.Evaluate(static_cast<float>(time)); }
    float End() const { return curve.Duration(); }

private:
    void MoveKey(int index, float time, float value) {
        Curve::Key key = curve.Keys()[static_cast<size_t>(index)];
        key.time = time;
        key.value = value;
        curve.MoveKey(index, key);
    }
    Curve curve = Curve::Linear({{0, 0}, {0.15f, 1}, {1.15f, 1}, {1.35f, 0}});
};

}  // namespace Vontra::Zan::Mission::Player
