/*
 * Reads and writes ordered maps in two shapes of data, chosen by the type of the key. Maps with
 * std::string keys become a group whose members are named by the keys; with other keys the map
 * goes through a vector of key and value pairs, and TypeIo of that vector does the rest.
 */
#pragma once

#include "core/collections/OrderedMap.h"
#include "engine/data/Describe.h"
#include "engine/data/Value.h"

namespace engine {

/// In data and saves: {name: content, ...}
template <class Content>
struct TypeIo<Vontra::OrderedMap<std::string, Content>> {
    using Map = Vontra::OrderedMap<std::string, Content>;

    static void Read(const Value& from, Map& to, Reader& reader) {
        // Emptied first, so data of the wrong kind leaves an empty map and not the old entries.
        to.Clear();
        const Value::Map* const members = from.AsMap();
        if (!members) return reader.WrongKind(from, "a group of values");
        for (const auto& [name, value] : *members) {
            Content content{};
            // Mistakes are caught entry by entry: a DataError goes to the reader and drops this
            // entry alone, as Add comes after the read.
            try {
                TypeIo<Content>::Read(value, content, reader);
                to.Add(name, std::move(content));
            } catch (const DataError& error) {  // of what is worth nothing in part
                reader.Mistake(value, error.what());
            }
        }
    }
    static void Write(const Map& from, Value& to) {
        Value::Map members;
        for (const auto& [name, content] : from) {
            members.push_back({name, {}});
            TypeIo<Content>::Write(content, members.back().value);
        }
        to = std::move(members);
    }
};

template <class Key_, class Value_>
struct KeyAndValue {
    Key_ FIELD(Key);
    Value_ FIELD(Value);
};

/// With other keys than texts: [{Key: ..., Value: ...}, ...]
template <class Key, class Content>
struct TypeIo<Vontra::OrderedMap<Key, Content>> {
    using Map = Vontra::OrderedMap<Key, Content>;
    using Entries = std::vector<KeyAndValue<Key, Content>>;

    static void Read(const Value& from, Map& to, Reader& reader) {
        Entries entries;
        // Read in full before the map is cleared, so an exception from here leaves the old entries
        // in place.
        TypeIo<Entries>::Read(from, entries, reader);
        to.Clear();
        for (auto& entry : entries) to.Add(std::move(entry.Key), std::move(entry.Value));
    }
    static void Write(const Map& from, Value& to) {
        Entries entries;
        for (const auto& [key, content] : from) {
            entries.emplace_back();
            entries.back().Key = key;
            entries.back().Value = content;
        }
        TypeIo<Entries>::Write(entries, to);
    }
};

}  // namespace engine
