#pragma once

#include <initializer_list>
#include <list>
#include <string>
#include <unordered_map>

#include "core/Names.h"

namespace Vontra {

/// A map that is walked in the order in which its keys came. An entry stays where it is until it is removed: others may
/// come and go while it is used.
template <class Key, class Value>
class OrderedMap {
public:
    using Entry = std::pair<const Key, Value>;
    /// Texts are looked up without being copied.
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, const Key&>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> all) {
        for (const Entry& entry : all) Add(entry.first, entry.second);
    }
    OrderedMap(const OrderedMap& other) {
        for (const Entry& entry : other) Add(entry.first, entry.second);
    }
    OrderedMap(OrderedMap&& other) noexcept { Swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept {
        Swap(other);
        return *this;
    }

    Value* Find(Lookup key) {
        const auto place = PlaceOf(key);
        return place == places.end() ? nullptr : &place->second->second;
    }
    const Value* Find(Lookup key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    /// The value of that key, which is added when it is new.
    Value& operator[](Lookup key) {
        if (Value* known = Find(key)) return *known;
        return Append(Key(key), Value());
    }
    /// False, and nothing changes, when the key is there already.
    bool Add(Key key, Value value) {
        if (Find(key)) return false;
        Append(std::move(key), std::move(value));
        return true;
    }
    bool Remove(Lookup key) {
        const auto place = PlaceOf(key);
        if (place == places.end()) return false;
        entries.erase(place->second);
        places.erase(place);
        return true;
    }
    void Clear() {
        entries.clear();
        places.clear();
    }

    int Count() const { return static_cast<int>(entries.size()); }
    bool IsEmpty() const { return entries.empty(); }
    bool operator==(const OrderedMap& other) const { return entries == other.entries; }

    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    using Places = std::unordered_multimap<size_t, typename std::list<Entry>::iterator>;

    static size_t HashOf(Lookup key) { return std::hash<std::remove_cvref_t<Lookup>>()(key); }

    typename Places::iterator PlaceOf(Lookup key) {
        auto [place, end] = places.equal_range(HashOf(key));
        while (place != end && !(place->second->first == key)) ++place;
        return place == end ? places.end() : place;
    }
    Value& Append(Key key, Value value) {
        entries.emplace_back(std::move(key), std::move(value));
        places.emplace(HashOf(entries.back().first), std::prev(entries.end()));
        return entries.back().second;
    }
    void Swap(OrderedMap& other) {
        entries.swap(other.entries);  // places stay right: a list's iterators follow its entries
        places.swap(other.places);
    }

    std::list<Entry> entries;
    Places places;  // by the hash of their key
};

}  // namespace Vontra

namespace engine {

template <class T>
struct TypeIo;
template <class Key, class Value>
struct TypeIo<Vontra::OrderedMap<Key, Value>>;  // defined in core/collections/OrderedMapIo.h

}  // namespace engine
