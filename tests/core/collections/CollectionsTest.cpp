#include <doctest/doctest.h>

#include "core/container/MultiMap.h"

using namespace Vontra;
using Bindora::Core::MultiMap;

TEST_CASE("an ordered map is walked as it was filled, and its entries stay in place") {
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
    int& first = map["b"];
    for (int i = 0; i < 1000; ++i) map[std::to_string(i)] = i;
    for (int i = 0; i < 1000; ++i) map.Remove(std::to_string(i));
    map["c"] = 3;
    CHECK_FALSE(map.Add("a", 9));
    first = 7;
    const auto text = [](const OrderedMap<std::string, int>& all) {
        std::string text;
        for (const auto& [key, value] : all) text += key + std::to_string(value);
        return text;
    };
    CHECK(text(map) == "b7a2c3");

    OrderedMap<std::string, int> copy = map;
    CHECK(copy.Remove("a"));
    CHECK(copy.Find("a") == nullptr);
    copy["a"] = 5;
    CHECK(text(copy) == "b7c3a5");
    map = std::move(copy);
    CHECK(*map.Find("a") == 5);
    CHECK(map.Count() == 3);
}

TEST_CASE("the newest value of a key goes first, and the key with the last one") {
    MultiMap<int, char> map;
    for (const char value : {'a', 'b', 'c', 'a'}) map.Add(1, value);
    CHECK(map.ValuesByKey(1) == std::vector{'a', 'b', 'c', 'a'});
    CHECK(map.Count() == 1);
    CHECK(*map.Find(1) == 'a');
    map.Set(1, 'z');
    CHECK(map.Remove(1));
    CHECK(map.ValuesByKey(1) == std::vector{'z', 'b', 'c'});
    CHECK(map.Contains(1, 'c'));
    while (map.Remove(1)) {
    }
    CHECK(map.Find(1) == nullptr);
    CHECK(map.ValuesByKey(1).empty());
    CHECK(map.Count() == 0);
}
