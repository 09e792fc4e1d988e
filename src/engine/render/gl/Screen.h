#pragma once

namespace engine::gl {

/// One triangle that covers the whole picture, for programs that begin with Screen.vert.glsl or make their own corners.
class Screen {
public:
    Screen();
    ~Screen();
    Screen(const Screen&) = delete;

    void Draw() const;

private:
    unsigned layout = 0;
};

}  // namespace engine::gl
