#pragma once

#include "engine/data/Reader.h"
#include "engine/data/Type.h"

namespace engine {

/// A list that means nothing without an entry: data with an empty one is a mistake.
template <class T>
struct Filled : std::vector<T> {};

template <class T>
struct TypeIo<Filled<T>> {
    static void Read(const Value& from, Filled<T>& to, Reader& reader) {
        TypeIo<std::vector<T>>::Read(from, to, reader);
        if (to.empty()) reader.Mistake(from, "needs at least one entry");
    }
    static void Write(const Filled<T>& from, Value& to) { TypeIo<std::vector<T>>::Write(from, to); }
};

}  // namespace engine
