#pragma once

#include <ranges>
#include <stdexcept>
#include <vector>

#include "engine/objects/ObjectReader.h"
#include "engine/objects/Template.h"

namespace engine {

/// Fills a list: each thing has a row, which is a copy of a template.
///
///     {name: "Quests", Rows: "Screen/QuestRow", VerticalGroup: {gap: 8}, SizeFitter: {height: true}}
///
///     Ref<Rows> PART(quests);
///     quests->Show<QuestRow>(infos, [&](QuestRow& row, const QuestInfo& info) { row.Repaint(info); });
///
/// A row stays at its place and shows another thing the next time, so focus and scrolling stay, too. That's why
/// everything in it is set anew, what its buttons do as well; and to change the order, sort the things. Scripts and
/// tests know the first row as "Quests/0".
class Rows final : public Component {
    DECLARE_COMPONENT()
    Template FIELD(row);

public:
    /// `Row` is a component of the template's root: one of its own, or just a Text. `fill` may take the row's number as
    /// a third argument.
    template <class Row, std::ranges::input_range Things, class Fill>
    void Show(Things&& things, Fill fill) {
        int count = 0;
        for (auto&& thing : things) {
            Row* const shown = FindComponent<Row>(TakeRow(count));
            if (!shown) throw std::logic_error(row.Name() + " has no " + TypeName<Row>());
            if constexpr (std::is_invocable_v<Fill&, Row&, decltype(thing), int>) {
                fill(*shown, thing, count);
            } else {
                fill(*shown, thing);
            }
            ++count;
        }
        HideFrom(count);
    }

    /// Null when there is none.
    Object* At(int index) const;
    /// Of the row that it is or lies in; -1 if in none.
    int IndexOf(const Object& object) const;

private:
    Object& TakeRow(int index);
    /// The last one that stays gets the focus, if one that goes had it.
    void HideFrom(int count);

    std::vector<Ref<Object>> rows;
};

}  // namespace engine
