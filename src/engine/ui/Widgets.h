#pragma once

#include <vector>

#include "engine/base/Tracked.h"
#include "engine/input/Bindings.h"
#include "engine/input/InputListener.h"
#include "engine/math/Vec2.h"
#include "engine/objects/System.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Shortcuts.h"

namespace engine {

class Canvas;
class Input;
class Time;
class TypingHandler;

/// All canvases of a world, on one screen, and what the player does to them.
class Widgets final : public System, private InputListener {
public:
    Widgets(const Time& time, Input& input, Bindings bindings);
    ~Widgets() override;

    Vec2 ScreenSize() const { return screenSize; }  ///< px
    void SetScreenSize(Vec2 pixels);

    /// The uppermost object that takes pointers there, or null.
    Object* Hit(Vec2 pixels) const;
    /// Whether it is shown and takes pointers, and nothing that fills the screen lies over it.
    bool IsReachable(const Object& object) const;

    /// Until a press elsewhere, null or another one; keys don't work widgets meanwhile.
    void SetTyping(TypingHandler* handler);
    bool IsTyping() const { return static_cast<bool>(typing); }

    // For widgets:
    Layout& GetLayout() { return layout; }
    PointerEvents& GetPointerEvents() { return pointerEvents; }
    Shortcuts& GetShortcuts() { return shortcuts; }
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    /// Something looks different or lies elsewhere from now on.
    void Changed() { changedSinceHover = changedSinceDrawing = true; }

private:
    void Frame() override;
    void Draw() override;

    void Pressed(Pointer& pointer) override;
    void Moved(Pointer& pointer) override { pointerEvents.Move(pointer); }
    void Released(Pointer& pointer) override;
    void Scrolled(Vec2 notches) override;
    void KeyPressed(Key key) override;
    void KeyReleased(Key key) override { shortcuts.KeyReleased(key); }
    void Typed(const std::string& text) override;

    const Time& time;
    Input& input;
    const Bindings bindings;
    Vec2 screenSize{1280, 720};
    Layout layout;
    PointerEvents pointerEvents{*this};
    Shortcuts shortcuts{*this, input, bindings};
    Ref<TypingHandler> typing;
    bool keepsTyping = false;
    std::vector<Canvas*> canvases;  // the uppermost last
    bool changedSinceHover = true, changedSinceDrawing = true;
};

}  // namespace engine
