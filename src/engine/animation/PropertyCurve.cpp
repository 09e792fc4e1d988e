#include "engine/animation/PropertyCurve.h"

#include "engine/animation/SmoothCurve.h"
#include "engine/data/Value.h"

namespace engine {

PropertyValue PropertyCurve::At(float share) const {
    PropertyValue value;
    for (size_t i = 0; i < 4; ++i) {  // one number is meant for all parts, as in a scale
        const size_t part = keys.parts.size() == 1 ? 0 : i;
        if (part < keys.parts.size()) value.parts[i] = keys.parts[part].Evaluate(share);
    }
    return value;
}

void TypeIo<PropertyCurve::Keys>::Read(const Value& from, PropertyCurve::Keys& to, Reader& reader) {
    const char* const expected = "[[share, value], ...], a value being a number or a list of up to four";
    if (!from.AsList()) return reader.WrongKind(from, expected);
    std::vector<std::vector<Curve::Key>> points;
    for (const Value& item : *from.AsList()) {
        const Value::List* const key = item.AsList();
        if (!key || key->size() != 2) return reader.WrongKind(item, expected);
        const Value::List alone{(*key)[1]};
        const Value::List& parts = (*key)[1].AsList() ? *(*key)[1].AsList() : alone;
        if (points.empty()) points.resize(parts.size());
        if (parts.empty() || parts.size() > 4 || parts.size() != points.size()) return reader.WrongKind(item, expected);
        float share = 0;
        TypeIo<float>::Read((*key)[0], share, reader);
        for (size_t i = 0; i < parts.size(); ++i) {
            points[i].push_back({share});
            TypeIo<float>::Read(parts[i], points[i].back().value, reader);
        }
    }
    for (std::vector<Curve::Key>& each : points) to.parts.push_back(SmoothCurve(std::move(each), Repeat::Never));
}

}  // namespace engine
