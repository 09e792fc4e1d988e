#pragma once

#include <vector>

#include "engine/base/Tracked.h"
#include "engine/input/Key.h"
#include "engine/math/Vec2.h"
#include "engine/ui/events/PointerEvents.h"

namespace engine {

class Object;
class ScrollRect;
class Selectable;
class Widgets;

/// The control that the keyboard or a gamepad works. Each screen has one from its first frame on, and gets it back when
/// what has opened over it closes; only while the mouse turns the view of the world there is none. A ring shows it
/// until the mouse is used, and the next key shows it again. A gamepad's left stick is as good as its arrow keys, where
/// it moves nothing else.
class Focus {
public:
    explicit Focus(Widgets& widgets) : widgets(widgets) {}

    Selectable* Get() const { return focused.Get(); }
    const Selectable* Ringed() const { return isShown ? focused.Get() : nullptr; }
    /// On a screen that comes, or nowhere while it has no control; it goes back to where it was when that closes.
    void BeginWith(Selectable* control);
    /// He has turned to that control by other means than the arrow keys.
    void TurnTo(Selectable& control);
    /// Whether it presses the control that the ring shows, even if it has a widget of its own.
    bool IsForRing(Key key) const;
    /// For each key, before it works anything: whether he has pressed such keys already when the focus went elsewhere,
    /// so that this one was meant for what had it before.
    bool IsSurprised(Key key);
    /// For keys that work no widget of their own.
    void KeyPressed(Key key);
    /// A finger or the mouse has pressed that object.
    void Pressed(const Object* hit);
    /// Once a frame.
    void Frame();

private:
    static constexpr double Haste = 1;  ///< s, unscaled, between two keys of somebody who presses them again and again
    static constexpr double HoldTime = 0.5;   ///< s, unscaled, until a held key moves it on
    static constexpr double StepTime = 0.08;  ///< s, unscaled, from then on

    /// Had the focus when something opened over its screen.
    struct Opener {
        Ref<Selectable> control;
        bool isCovered = false;
    };

    bool IsUsable(const Selectable* control) const;
    bool HasScreenReturned();
    std::vector<Selectable*> Controls() const;
    void Set(Selectable* control);
    void Give(Selectable* control);
    void Choose(Selectable* control);
    void Begin();
    void Show(bool value);
    void Go(Selectable* control);
    void Move(Vec2 direction);
    void FollowStick();
    Key TiltedSide() const;
    void MoveOn();
    Selectable* FindNext(Vec2 direction) const;
    Selectable* FindNearest(Vec2 direction, const ScrollRect* list) const;
    Selectable* FindFollowing(bool backwards) const;
    void Click();

    Widgets& widgets;
    Ref<Selectable> focused;
    std::vector<Opener> openers;
    bool isShown = true;
    double givenAt = -PointerEvents::Surprise;  // s, unscaled, when it went elsewhere without his doing
    double answeredAt = -Haste;                 // s, unscaled, when he last pressed a key that answers
    Key held = Key::None;                       // the arrow key that moves it on
    Key tilted = Key::None;                     // the arrow key for which the left stick stands
    double movesOnAt = 0;                       // s, unscaled
    unsigned changes = 0;                       // of the widgets, when it was last asked who has the focus
};

}  // namespace engine
