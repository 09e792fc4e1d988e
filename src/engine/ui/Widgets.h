#pragma once

#include <vector>

#include "engine/math/Vec2.h"
#include "engine/objects/System.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/WidgetInput.h"

namespace engine {

class Canvas;
class Input;

/// All canvases of a world, on one screen.
class Widgets final : public System {
public:
    explicit Widgets(Input& input);
    ~Widgets() override;

    Vec2 ScreenSize() const { return screenSize; }  ///< px
    void SetScreenSize(Vec2 pixels);

    /// The uppermost object that takes pointers there, or null.
    Object* Hit(Vec2 pixels) const;

    // For widgets:
    Layout& GetLayout() { return layout; }
    PointerEvents& GetPointerEvents() { return pointerEvents; }
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    /// Something looks different or lies elsewhere from now on.
    void Changed() { changed = true; }

private:
    void Draw() override;

    Input& input;
    Vec2 screenSize{1280, 720};
    Layout layout;
    PointerEvents pointerEvents{*this};
    WidgetInput widgetInput{*this};
    std::vector<Canvas*> canvases;  // the uppermost last
    bool changed = true;
};

}  // namespace engine
