#include "core/chance/Ranged.h"

#include "engine/data/Value.h"

namespace engine {

namespace {

template <class Number>
void ReadEnds(const Value& from, Number& low, Number& high, Reader& reader) {
    const Value::List* ends = from.AsList();
    if (!ends || ends->size() != 2) return reader.WrongKind(from, "[lowest, highest]");
    TypeIo<Number>::Read((*ends)[0], low, reader);
    TypeIo<Number>::Read((*ends)[1], high, reader);
}

}  // namespace

void TypeIo<RangedFloat>::Read(const Value& from, RangedFloat& to, Reader& reader) {
    ReadEnds(from, to.minValue, to.maxValue, reader);
}
void TypeIo<RangedFloat>::Write(const RangedFloat& from, Value& to) { to = Value::List{from.minValue, from.maxValue}; }

void TypeIo<RangedInt>::Read(const Value& from, RangedInt& to, Reader& reader) {
    ReadEnds(from, to.MinValue, to.MaxValue, reader);
}
void TypeIo<RangedInt>::Write(const RangedInt& from, Value& to) { to = Value::List{from.MinValue, from.MaxValue}; }

}  // namespace engine
