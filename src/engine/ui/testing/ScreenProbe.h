#pragma once

#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {

class Graphic;
class Object;
class World;

/// Uses and reads screens as a player does, for tests and scripts. Widgets go by the ends of their paths: "Menu/Play".
/// All functions throw a std::runtime_error when there is no such widget to be seen.
class ScreenProbe {
public:
    explicit ScreenProbe(World& world) : world(world) {}

    // The next frame sees these. Places are in pixels from the lower left corner.
    void Press(int finger, Vec2 place);
    void Move(int finger, Vec2 place);
    void Release(int finger, Vec2 place);
    /// Throws also when something else lies over its middle.
    void Click(const std::string& path);
    void Type(const std::string& text);

    // These happen at once.
    void SetSlider(const std::string& path, float value);
    void SetDropdown(const std::string& path, int index);

    bool IsShown(const std::string& path) const;
    std::string Text(const std::string& path) const;     ///< its own or the first below
    std::string Drawing(const std::string& path) const;  ///< "icons/cash", "" for none
    Color GetColor(const std::string& path) const;       ///< of its text, else of its first graphic
    float Alpha(const std::string& path) const;          ///< with what groups above take away
    float Fill(const std::string& path) const;           ///< share of a picture, a slider, a switch
    bool TakesInput(const std::string& path) const;
    Rect Pixels(const std::string& path) const;
    std::vector<std::string> Children(const std::string& path) const;  ///< the active ones in their order

private:
    Object& Find(const std::string& path) const;
    const Graphic& GraphicOf(const std::string& path) const;
    template <class T>
    T& Get(const std::string& path) const;

    World& world;
};

}  // namespace engine
