#pragma once

#include <algorithm>
#include <vector>

#include "core/collections/OrderedMap.h"

namespace Vontra::Bindora::Core {

/// Any number of values for each key. Keys are walked in the order in which they came, and so are the values of a key.
template <class Key, class Value>
class MultiMap {
public:
    using Lookup = typename OrderedMap<Key, std::vector<Value>>::Lookup;

    void Add(Lookup key, Value value) { map[key].push_back(std::move(value)); }
    /// Replaces the first value; the others stay.
    void Set(Lookup key, Value value) {
        std::vector<Value>& values = map[key];
        values.resize(std::max<size_t>(values.size(), 1));
        values[0] = std::move(value);
    }
    /// Takes the key's newest value away; the key goes with its last one. False when there is none.
    bool Remove(Lookup key) {
        std::vector<Value>* const values = map.Find(key);
        if (!values) return false;
        values->pop_back();
        if (values->empty()) map.Remove(key);
        return true;
    }
    void Clear() { map.Clear(); }

    /// The first value, or null.
    const Value* Find(Lookup key) const {
        const std::vector<Value>* const values = map.Find(key);
        return values ? values->data() : nullptr;
    }
    /// They change with the map: copy them before you call someone who may add or remove one.
    const std::vector<Value>& ValuesByKey(Lookup key) const {
        static const std::vector<Value> none;
        const std::vector<Value>* const values = map.Find(key);
        return values ? *values : none;
    }

    int ValuesCount(Lookup key) const { return static_cast<int>(ValuesByKey(key).size()); }
    bool Contains(Lookup key, const Value& value) const {
        const std::vector<Value>& values = ValuesByKey(key);
        return std::find(values.begin(), values.end(), value) != values.end();
    }

    int Count() const { return map.Count(); }  ///< of keys
    bool IsEmpty() const { return map.IsEmpty(); }
    auto begin() const { return map.begin(); }
    auto end() const { return map.end(); }

private:
    OrderedMap<Key, std::vector<Value>> map;
};

}  // namespace Vontra::Bindora::Core
