#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/events/PointerHandlers.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::GameNotifications {

class GameNotificationsSubView;
struct ViewParametrs;

/// A notice that can be seen: a row of the list, or the strip that shows one of them. Tapped, swiped aside, or dragged
/// along with the list.
class GameNotificationViewItem final : public Component, public ClickHandler, public DragHandler {
    COMPONENT()
public:
    /// `parentScrollRect` is null for the strip.
    void Init(GameNotificationsSubView& view, ScrollRect* parentScrollRect);
    void SetContent(const ViewParametrs& content, bool canSwipe);
    void Reset();

private:
    void OnClick(Pointer& pointer) override;
    void OnDragPossible(Pointer& pointer) override;
    void OnDragBegun(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnDragEnded(Pointer& pointer) override;
    RectTransform& GetRect() const { return *FindComponent<RectTransform>(Owner()); }

    void HANDLER(ButtonClick)();
    void HANDLER(DismissClick)();

    Ref<Image> PART(icon);
    Ref<Text> PART(description);
    Ref<Text> PART(button);
    Ref<Object> PART(dismiss);

    static constexpr double HoldTimeForClick = 0.75;  // s
    static constexpr float DeltaForSwipe = 200;       // px

    Ref<GameNotificationsSubView> controlledView;
    Ref<ScrollRect> parentScrollRect;
    bool isCanBeRemovedByPlayer = false;
    bool isDragged = false;
    Vec2 posWhenStartDrag;
};

}  // namespace Vontra::Zan::Global::GameNotifications
