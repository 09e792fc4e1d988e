#include "engine/objects/Search.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

namespace {

/// Beside a ScrollRect that has no controls: it can have the focus, and the arrow keys scroll it.
/// {name: "List", Mask: {}, ScrollRect: "./Rows", ScrollKeys: {}, ...}
class ScrollKeys final : public Selectable {
    COMPONENT()

    bool TakesInput() const override {
        const ScrollRect* const list = FindComponent<ScrollRect>(Owner());
        return Selectable::TakesInput() && list && (list->IsLonger(Axis::Vertical) || list->IsLonger(Axis::Horizontal));
    }
    bool Step(Vec2 direction) override {
        ScrollRect* const list = FindComponent<ScrollRect>(Owner());
        const bool isAlongList = list && list->IsLonger(direction.y != 0 ? Axis::Vertical : Axis::Horizontal);
        return isAlongList && list->Turn(direction.y - direction.x);
    }
    bool IsClicked() const override { return false; }
};

}  // namespace

}  // namespace engine
