#pragma once

#include <bitset>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Tracked.h"
#include "engine/input/Bindings.h"
#include "engine/input/InputListener.h"
#include "engine/math/Vec2.h"
#include "engine/objects/System.h"
#include "engine/ui/events/Focus.h"
#include "engine/ui/events/PointerEvents.h"
#include "engine/ui/events/Shortcuts.h"
#include "engine/ui/graphics/Styles.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

class Canvas;
class Input;
class Time;
class TypingHandler;
class WidgetPart;

/// All canvases of a world, on one screen, and what the player does to them.
class Widgets final : public System, private InputListener {
public:
    /// Reads controls.json5 and all that Styles read; throws a DataError with their mistakes.
    Widgets(const Time& time, Input& input, const Files& files);
    ~Widgets() override;

    Vec2 ScreenSize() const { return screenSize; }  ///< px
    void SetScreenSize(Vec2 pixels);
    float ScaleFactor() const;  ///< px a canvas unit

    /// The uppermost object that takes pointers there, or null.
    Object* Hit(Vec2 pixels) const;
    /// Whether it is shown and takes pointers, and nothing that fills the screen lies over it.
    bool IsReachable(const Object& object) const;
    /// Shows `visit` all objects that are reachable, the uppermost first, until it answers true.
    bool FindReachable(const Action<bool(const Object&)>& visit) const;

    /// Until a press elsewhere, null or another one; keys don't work widgets meanwhile.
    void SetTyping(TypingHandler* handler);
    bool IsTyping() const { return static_cast<bool>(typing); }
    /// In this frame, and no widget was worked by it or took it as typed.
    bool WasFreelyPressed(Key key) const;

    /// Keys that the player's language calls otherwise than the keyboard does.
    void SetKeyNames(std::map<Key, std::string> names);
    /// Keys that have something else on his keyboard than on an American one.
    void SetKeyLabels(const std::map<Key, std::string>& labels);
    std::string NameOf(Key key) const;
    unsigned KeyNameChanges() const { return keyNameChanges; }

    // For widgets:
    const Time& GetTime() const { return time; }
    const Input& GetInput() const { return input; }
    const Bindings& GetBindings() const { return bindings; }
    const Styles& GetStyles() const { return styles; }
    Layout& GetLayout() { return layout; }
    PointerEvents& GetPointerEvents() { return pointerEvents; }
    Shortcuts& GetShortcuts() { return shortcuts; }
    Focus& GetFocus() { return focus; }
    /// Those that are seen, the uppermost last.
    std::vector<Canvas*> ShownCanvases() const;
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    void Animate(WidgetPart& part);
    /// Something looks different or lies elsewhere from now on.
    void Changed() { ++changes; }
    unsigned Changes() const { return changes; }

private:
    void Frame() override;
    void Draw() override;

    void Pressed(Pointer& pointer) override;
    void Moved(Pointer& pointer) override { pointerEvents.Move(pointer); }
    void Released(Pointer& pointer) override;
    void Scrolled(Vec2 notches) override;
    void KeyPressed(Key key) override;
    void KeyRepeated(Key key) override;
    void KeyReleased(Key key) override { shortcuts.KeyReleased(key); }
    void Typed(const std::string& text) override;

    const Time& time;
    Input& input;
    const Bindings bindings;
    const Styles styles;
    Vec2 screenSize{1280, 720};
    Layout layout;
    PointerEvents pointerEvents{*this};
    Shortcuts shortcuts{*this, input, bindings};
    Focus focus{*this};
    Ref<TypingHandler> typing;
    bool keepsTyping = false;
    std::map<Key, std::string> keyNames, keyLabels;
    unsigned keyNameChanges = 0;
    std::bitset<KeyCount> taken;  // keys that were pressed in this frame and went to a widget
    std::vector<Ref<WidgetPart>> moving;
    std::vector<Canvas*> canvases;
    unsigned changes = 1;
    unsigned hoveredChanges = 0;  // when it was last asked what is under the mouse
    Vec2 hoveredPlace;
};

}  // namespace engine
