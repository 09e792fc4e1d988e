#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Mission::TargetMark {

/// Stands on the screen where something is to be found.
class TargetMarkObject : public Component {
    COMPONENT()
public:
    virtual void SetDistanceText(int distance) {  ///< m
        if (distanceText && std::exchange(currentDistance, distance) != distance) {
            distanceText->SetText(std::to_string(distance));
        }
    }
    void SetDistanceTextActive(bool active) {
        if (distanceText) distanceText->Owner().SetActive(active);
    }
    /// Where that stands or would stand; null if nothing is ever said.
    const RectTransform* DistancePlace() const {
        return distanceText ? FindComponent<RectTransform>(distanceText->Owner()) : nullptr;
    }
    /// What is said beside the sign, and not above it, may stand on its other side, too.
    void TurnDistanceText(bool value) {
        if (!distanceText || std::exchange(isTurned, value) == value) return;
        auto& label = *FindComponent<RectTransform>(distanceText->Owner());
        const Vec2 low = label.AnchorMin(), high = label.AnchorMax(), pivot = label.Pivot(),
                   place = label.AnchoredPosition();
        label.SetAnchors({1 - high.x, low.y}, {1 - low.x, high.y});
        label.SetPivot({1 - pivot.x, pivot.y});
        label.SetAnchoredPosition({-place.x, place.y});
    }
    void SetAlpha(float alpha) { FindComponent<CanvasGroup>(Owner())->SetAlpha(alpha); }
    bool NeedDynamicChangeAlpha() const { return !notDynamicChangeAlpha; }

private:
    Ref<Text> FIELD(distanceText);      ///< may be missing
    bool FIELD(notDynamicChangeAlpha);  ///< near ones are as clear as others

    int currentDistance = -1;
    bool isTurned = false;
};

/// Shows only what is near.
class TargetMarkAdvancedObject : public TargetMarkObject {
    COMPONENT()
public:
    void SetDistanceText(int distance) override {
        TargetMarkObject::SetDistanceText(distance);
        content->SetActive(distance < maximumDistance);
    }

private:
    Ref<Object> FIELD(content);
    int FIELD(maximumDistance, 35, "m");
};

/// How much someone can still take.
class TargetMarkHealthBarObject final : public TargetMarkAdvancedObject {
    COMPONENT()
public:
    void SetHealthValue(float share) { healthBar->SetSilently(share); }
    void TogglePointer(bool status) { pointerImage->SetActive(status); }

private:
    Ref<Slider> FIELD(healthBar);
    Ref<Object> FIELD(pointerImage);
};

}  // namespace Vontra::Zan::Mission::TargetMark
