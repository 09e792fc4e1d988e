/*
 * Keeps a pool of rows that grows but doesn't shrink. Show takes rows from TakeRow in order and
 * fills them, then HideFrom switches off the rest for later use. After five things and then three,
 * rows 3 and 4 still exist but are inactive, and At gives null for them.
 */
#include "engine/ui/layout/Rows.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

DEFINE_COMPONENT(Rows)

Object* Rows::At(int index) const {
    const bool isShown = index >= 0 && index < std::ssize(rows) && rows[index]->IsActive();
    return isShown ? rows[index].Get() : nullptr;
}

int Rows::IndexOf(const Object& object) const {
    const auto row = std::ranges::find_if(rows, [&](const auto& each) { return object.IsUnder(*each); });
    return row == rows.end() ? -1 : static_cast<int>(row - rows.begin());
}

Object& Rows::TakeRow(int index) {
    // Show asks for 0, 1, 2 and so on, so an index is at most one past the last row.
    if (index == static_cast<int>(rows.size())) {
        rows.emplace_back(&row.Copy(Owner()));
        rows.back()->SetName(std::to_string(index));
    }
    rows[index]->SetActive(true);
    return *rows[index];
}

void Rows::HideFrom(int count) {
    const Selectable* const focused = GetWorld().Get<Widgets>().GetFocus().Get();
    bool losesFocus = false;
    for (size_t i = count; i < rows.size(); ++i) {
        // Asked before the row is switched off, while the focus can still be compared with it.
        losesFocus = losesFocus || (focused && focused->Owner().IsUnder(*rows[i]));
        rows[i]->SetActive(false);
    }
    if (!losesFocus || count == 0) return;
    if (auto* const nearest = FindComponentBelow<Selectable>(*rows[count - 1])) nearest->TakeFocus();
}

}  // namespace engine
