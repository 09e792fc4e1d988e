#include "engine/window/WindowPhotographer.h"

#include <exception>
#include <string>

#include "engine/base/Log.h"
#include "engine/window/Window.h"

namespace engine {

void WindowPhotographer::TakePicture(Action<void(const Picture&)> answer) {
    answers.push_back(std::move(answer));
    if (window) window->SetWatched(true);
}

void WindowPhotographer::FrameIsFinished() {
    if (answers.empty()) return;
    window->SetWatched(false);
    Answer(window->TakePicture());
}

void WindowPhotographer::Draw() {
    if (!window) Answer({});
}

void WindowPhotographer::Answer(const Picture& picture) {
    // Whoever asks for another one meanwhile gets the next frame.
    for (const auto& answer : std::exchange(answers, {})) {
        try {
            answer(picture);
        } catch (const std::exception& error) {
            LogError(std::string("a picture was taken badly: ") + error.what());
        }
    }
}

}  // namespace engine
