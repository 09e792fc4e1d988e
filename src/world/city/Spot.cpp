/*
 * Reads a spot from a list of two to four numbers; anything else is reported to the reader and
 * leaves the spot unchanged.
 */
#include "world/city/Spot.h"

#include <algorithm>

#include "engine/data/Value.h"

namespace engine {

void TypeIo<Vontra::Spot>::Read(const Value& from, Vontra::Spot& to, Reader& reader) {
    const Value::List* const numbers = from.AsList();
    if (!numbers || numbers->size() < 2 || numbers->size() > 4 || !std::ranges::all_of(*numbers, &Value::IsNumber)) {
        return reader.WrongKind(from, "[x, z], [x, z, heading] or [x, z, heading, height]");
    }
    const auto number = [&](size_t index) {
        return index < numbers->size() ? static_cast<float>(numbers->at(index).Number()) : 0.0f;
    };
    // Height comes last in data but second here: [3, 7, 90] becomes (3, 0, 7), turned by 90
    // degrees.
    to = {{number(0), number(3), number(1)}, Quat::Euler(0, number(2), 0)};
}

}  // namespace engine
