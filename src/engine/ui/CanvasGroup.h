#pragma once

#include "engine/animation/AnimationListener.h"
#include "engine/ui/WidgetPart.h"

namespace engine {

/// Rules a widget together with all below it.
class CanvasGroup final : public WidgetPart, public AnimationListener {
    DECLARE_COMPONENT()
    float FIELD(alpha, 1, nullptr, {0, 1});
    bool FIELD(interactable, true);
    bool FIELD(blocksPointer, true);

public:
    float Alpha() const { return alpha; }
    void SetAlpha(float value);
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value);
    bool BlocksPointer() const { return blocksPointer; }  ///< off: pointers go to what lies behind
    void SetBlocksPointer(bool value) { blocksPointer = value; }

private:
    void OnFieldAnimated() override;
};

/// Cuts off what reaches out of its rectangle, for the eye and for pointers.
class Mask final : public WidgetPart {
    DECLARE_COMPONENT()
};

}  // namespace engine
