#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/data/Enum.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/WidgetPart.h"
#include "engine/ui/events/PointerHandlers.h"

namespace Vontra::Zan::Common::SelectingScroll {

/// Something in a SelectingScroll.
class IScrollSelectable {
public:
    virtual ~IScrollSelectable() = default;
    /// `callOnClick`: the player has chosen it.
    virtual void SetSelected(bool isSelected, bool callOnClick) = 0;
    virtual RectTransform& GetTransform() = 0;
};

ENUM(ScrollDirection, Horizontal, Vertical)

/// A row of things of which the one in the middle is chosen: it glides there.
class SelectingScroll final : public WidgetPart, public DragHandler {
    COMPONENT()

    Ref<RectTransform> FIELD(centerPlace);  ///< where the chosen one comes to lie
    Ref<RectTransform> FIELD(itemsPlace);   ///< holds them all
    ScrollDirection FIELD_AS(direction, "scrollDirection");
    float FIELD(smoothTime, 0.2f, "s");

public:
    /// They come after those that are there already. The row shows its end for a moment and glides to the first one.
    void SetItems(const std::vector<IScrollSelectable*>& newItems);
    void ClearItems();
    void SetSelectedItem(IScrollSelectable& item);

    void OnDragBegun(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnDragEnded(Pointer&) override;

private:
    void OnFrame() override;
    void Choose(IScrollSelectable& item, bool callOnClick);
    IScrollSelectable& NearestToCenter() const;
    void AimAtCurrent();

    // All along the row, in canvas units:
    float WayToCenter(IScrollSelectable& item) const;
    float PlaceOf(const Pointer& pointer) const;
    float Position() const;  ///< of the holder
    void MoveTo(float position);

    std::vector<Ref<IScrollSelectable>> items;
    Ref<IScrollSelectable> currentItem;
    float targetPosition = 0, smoothDampVelocity = 0;  // canvas units, and per second
    float grip = 0;                                    // from the finger to the holder
    bool isDragging = false, needScrollAllItems = false;
};

}  // namespace Vontra::Zan::Common::SelectingScroll
