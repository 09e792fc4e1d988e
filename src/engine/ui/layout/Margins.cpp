/*
 * Reads margins from a number or a list and writes them as four numbers.
 */
#include "engine/ui/layout/Margins.h"

#include "engine/data/Value.h"

namespace engine {

void TypeIo<Margins>::Read(const Value& from, Margins& to, Reader& reader) {
    std::vector<float> numbers(1);
    if (from.IsNumber()) {
        numbers[0] = static_cast<float>(from.Number());
    } else {
        TypeIo<std::vector<float>>::Read(from, numbers, reader);
    }
    const size_t count = numbers.size();
    // Checked before anything is assigned, so a mistake leaves the margins as they were.
    if (count != 1 && count != 2 && count != 4) return reader.Mistake(from, "expected 1, 2 or 4 numbers");
    to.left = numbers[0];
    // [8, 4] gives 8 left and right, 4 top and bottom.
    to.top = numbers[count > 1 ? 1 : 0];
    to.right = numbers[count > 2 ? 2 : 0];
    to.bottom = numbers[count > 2 ? 3 : count > 1 ? 1 : 0];
}

void TypeIo<Margins>::Write(const Margins& from, Value& to) {
    to = Value::List{from.left, from.top, from.right, from.bottom};
}

}  // namespace engine
