#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Type.h"
#include "engine/data/Value.h"

namespace engine {

/// Records under their names, in the order of the data: {north: {height: 3}, south: {height: 5}}.
template <class T>
struct ByName {
    struct Entry {
        std::string name;
        T value;
    };

    std::vector<Entry> entries;

    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    const T* Find(std::string_view name) const {
        for (const Entry& each : entries) {
            if (each.name == name) return &each.value;
        }
        return nullptr;
    }
};

template <class T>
struct TypeIo<ByName<T>> {
    static void Read(const Value& from, ByName<T>& to, Reader& reader) {
        if (!from.AsMap()) return reader.WrongKind(from, "records by their names");
        to.entries.clear();
        for (const Value::Member& member : *from.AsMap()) {
            const Reader::Place place(reader, member.name);
            if (to.Find(member.name)) reader.Mistake(member.value, "there is another one of that name");
            TypeIo<T>::Read(member.value, to.entries.emplace_back(typename ByName<T>::Entry{member.name, {}}).value,
                            reader);
        }
    }
};

}  // namespace engine
