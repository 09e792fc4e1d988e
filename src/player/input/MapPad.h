#pragma once

#include <optional>
#include <vector>

#include "engine/input/Pointer.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/InputCaller.h"
#include "services/panelmanager/IView.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Common::Input {

/// Lies over a map: one finger drags it, two pinch it, the wheel zooms to where the mouse is.
class MapPad final : public InputCaller,
                     public PressHandler,
                     public WheelHandler,
                     public virtual PanelManager::UI::IFocusHandler {
    COMPONENT()
public:
    void ResetToDefaultState() override;
    /// Nearer by so many notches of a wheel, to that place on the screen.
    void Zoom(float notches, Vec2 pixels);
    void ZoomToMiddle(float notches);

private:
    InputType FIELD(horizontalInputType, InputType::HorizontalScrollMap);
    InputType FIELD(verticalInputType, InputType::VerticalScrollMap);
    InputType FIELD(pressInputType, InputType::TouchPadPress);
    InputType FIELD(pinchInputType, InputType::MapZoom);

    Inject<IMapManager> mapManager;
    Inject<IInputManager> inputManager;

    void OnPressed(Pointer& pointer) override;
    void OnReleased(Pointer& pointer) override;
    void OnWheel(float notches) override;
    void OnFocus() override {}
    void OnFocusLost() override { ResetToDefaultState(); }
    void OnFrame() override;

    void Drag();
    void Pinch();
    void GoOnZooming();
    void StopZooming();
    Vec3 PlaceOf(const Pointer& pointer) const;
    void RaiseScroll(float x, float z);
    /// Changes the range, and keeps that place where it is on the screen.
    void RaiseZoom(float change, Vec3 around);

    std::vector<const Pointer*> fingers;
    std::optional<Vec3> dragged, firstPinched, secondPinched;  // places on the map that stay below their fingers
    float wantedRange = 0;                                     // m, that the wheel asks for; 0: it rests
    Vec2 wheelPlace;                                           // px
};

}  // namespace Vontra::Zan::Common::Input
