#pragma once

#include "engine/data/Describe.h"

namespace engine {

/// Space between a rectangle and what lies in it.
struct Margins {
    float FIELD(left);
    float FIELD(top);
    float FIELD(right);
    float FIELD(bottom);
};
/// 8, [left and right, top and bottom], or [left, top, right, bottom]
template <>
struct TypeIo<Margins> {
    static void Read(const Value& from, Margins& to, Reader& reader);
    static void Write(const Margins& from, Value& to);
};

}  // namespace engine
