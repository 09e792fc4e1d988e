#pragma once

#include <vector>

#include "engine/objects/System.h"
#include "engine/window/Photographer.h"

namespace engine {

class Window;

class WindowPhotographer final : public Photographer, public System {
public:
    /// Null: there is none.
    explicit WindowPhotographer(Window* window) : window(window) {}

    void TakePicture(Action<void(const Picture&)> answer) override;
    bool IsAsked() const { return !answers.empty(); }
    /// Everything is drawn, and not yet presented.
    void FrameIsFinished();

private:
    void Draw() override;
    void Answer(const Picture& picture);

    Window* const window;
    std::vector<Action<void(const Picture&)>> answers;
};

}  // namespace engine
