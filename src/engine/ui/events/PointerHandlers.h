#pragma once

namespace engine {

struct Pointer;

// What a component may do about a pointer. An event goes to the uppermost graphic that is hit or, if that object has no
// handler for it, to the nearest one above it that has; all handlers there get it.

class PressHandler {
public:
    virtual void OnPressed(Pointer& pointer) = 0;
    /// Comes for each press, wherever the finger is by then; at once when the object is hidden, or when another one
    /// takes over the drag.
    virtual void OnReleased(Pointer& pointer) = 0;

protected:
    ~PressHandler() = default;
};

class ClickHandler {
public:
    /// Pressed and released here. Comes after a drag too (`pointer.dragging`), unless another object handled that.
    virtual void OnClick(Pointer& pointer) = 0;

protected:
    ~ClickHandler() = default;
};

/// Keeps drags from whatever lies above, such as the list that the object stands in; it may hand them on by calling
/// these functions itself.
class DragHandler {
public:
    /// After each press; here `pointer.hasThreshold = false` lets the drag begin with the first movement.
    virtual void OnDragPossible(Pointer&) {}
    virtual void OnDragBegun(Pointer&) {}
    virtual void OnDrag(Pointer& pointer) = 0;  ///< each time the finger has moved
    virtual void OnDragEnded(Pointer&) {}

protected:
    ~DragHandler() = default;
};

/// The mouse is over the object or over something below it.
class HoverHandler {
public:
    virtual void OnHover(bool begins) = 0;

protected:
    ~HoverHandler() = default;
};

class WheelHandler {
public:
    virtual void OnWheel(float notches) = 0;  ///< positive away from the player

protected:
    ~WheelHandler() = default;
};

}  // namespace engine
