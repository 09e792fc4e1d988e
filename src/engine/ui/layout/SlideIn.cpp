/*
 * Fades a widget in while it moves to its resting place. OnEnabled notes that place before Show(0)
 * shifts it, and Advance then raises the share to 1. OnDisabled jumps to the end, or the next
 * OnEnabled would take a shifted place for the resting one.
 */
#include "engine/ui/layout/SlideIn.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace engine {

namespace {

constexpr float Lasts = 0.18f;                                   // s
// In the order of SlideFrom, whose value is the index.
constexpr Vec2 Ways[] = {{-24, 0}, {24, 0}, {0, 24}, {0, -24}};  // canvas units

}  // namespace

void SlideIn::OnEnabled() {
    WidgetPart::OnEnabled();
    if (!group) group = FindComponent<CanvasGroup>(Owner());
    if (!group) group = &Owner().Add<CanvasGroup>();
    place = GetRect().AnchoredPosition();
    time = -delay;
    Show(0);
    Animate();
}

void SlideIn::OnDisabled() {
    Show(1);
    WidgetPart::OnDisabled();
}

bool SlideIn::Advance(float delta) {
    time += delta;
    // Halfway, at 0.09 s, left is 0.5 and the share 0.875. During the delay time is negative, so
    // the share stays 0.
    const float left = 1 - Clamp01(time / Lasts);
    Show(1 - left * left * left);
    return left > 0;
}

void SlideIn::Show(float share) {
    group->SetAlpha(share);
    GetRect().SetAnchoredPosition(place + Ways[static_cast<int>(from)] * (1 - share));
}

}  // namespace engine
