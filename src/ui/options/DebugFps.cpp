#include <cstdio>

#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Quality {

using namespace engine;

/// How many frames a second there are, twice a second.
class DebugFps final : public Component {
    COMPONENT()

    float FIELD(updateInterval, 0.5f, "s");
    Ref<Text> FIELD(label);

    float accum = 0;  // of frames a second
    int frames = 0;
    float timeleft = 0;  // s

    void OnStarted() override {
        label->SetText("Gathering data...");
        timeleft = updateInterval;
    }
    void OnFrame() override {
        const float delta = GetTime().UnscaledDelta();
        if (delta <= 0) return;
        timeleft -= delta;
        accum += 1 / delta;
        ++frames;
        if (timeleft > 0) return;
        Show(accum / static_cast<float>(frames));
        accum = 0;
        frames = 0;
        timeleft = updateInterval;
    }
    void Show(float average) {
        const char* const color = average < 10 ? "#ff0000ff" : average < 30 ? "#ffFF00ff" : "#00FF00ff";
        char text[64];
        std::snprintf(text, sizeof text, "<color=%s>%.2f FPS</color> ", color, average);
        label->SetText(text);
    }
};

}  // namespace Vontra::Zan::Global::Quality
