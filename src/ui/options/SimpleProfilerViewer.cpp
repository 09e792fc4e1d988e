#include <cstdio>

#include "engine/math/Scalar.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Quality {

using namespace engine;

/// How long a frame of the last second took, and the slowest one.
class SimpleProfilerViewer final : public Component {
    COMPONENT()

    Ref<Text> FIELD(label);

    float passed = 0, slowest = 0;  // s
    int frames = 0;

    void OnFrame() override {
        const float delta = GetTime().UnscaledDelta();
        passed += delta;
        slowest = Max(slowest, delta);
        ++frames;
        if (passed < 1) return;
        char text[64];
        std::snprintf(text, sizeof text, "%.1f ms, slowest %.1f ms", 1000 * passed / static_cast<float>(frames),
                      1000 * slowest);
        label->SetText(text);
        passed = slowest = 0;
        frames = 0;
    }
};

}  // namespace Vontra::Zan::Global::Quality
