/*
 * Holds one piece of data as a variant and gives typed access to it. The getters return null on a
 * mismatch instead of converting, while Number joins the three number kinds. Several methods rely
 * on the position of a type in the variant, so its order must change together with them.
 */
#include "engine/data/Value.h"

namespace engine {

Value::Value() noexcept = default;
Value::Value(bool value) : content(value) {}
// Widened to 64 bits, so that AsInt finds it whichever integer type it came from.
Value::Value(int value) : content(int64_t{value}) {}
Value::Value(int64_t value) : content(value) {}
Value::Value(float value) : content(value) {}
Value::Value(double value) : content(value) {}
// Without this constructor a literal would turn into a bool, since C++ prefers that conversion to
// one that makes a std::string.
Value::Value(const char* text) : content(std::string(text)) {}
Value::Value(std::string text) : content(std::move(text)) {}
Value::Value(List items) : content(std::move(items)) {}
Value::Value(Map members) : content(std::move(members)) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

const bool* Value::AsBool() const { return std::get_if<bool>(&content); }
const int64_t* Value::AsInt() const { return std::get_if<int64_t>(&content); }
const std::string* Value::AsText() const { return std::get_if<std::string>(&content); }
const Value::List* Value::AsList() const { return std::get_if<List>(&content); }
const Value::Map* Value::AsMap() const { return std::get_if<Map>(&content); }
Value::List* Value::AsList() { return std::get_if<List>(&content); }
Value::Map* Value::AsMap() { return std::get_if<Map>(&content); }
bool Value::IsNull() const { return content.index() == 0; }
// Places 2 to 4 of the variant are int64_t, float and double.
bool Value::IsNumber() const { return content.index() >= 2 && content.index() <= 4; }

double Value::Number() const {
    // Whole numbers beyond 2^53 may be rounded here; AsInt gives them exactly.
    if (auto i = std::get_if<int64_t>(&content)) return static_cast<double>(*i);
    if (auto f = std::get_if<float>(&content)) return *f;
    if (auto d = std::get_if<double>(&content)) return *d;
    return 0;
}

const Value* Value::Find(std::string_view name) const {
    if (const Map* map = AsMap()) {
        for (const Member& member : *map) {
            // Points into the map's vector, so adding a member later can leave it dangling.
            if (member.name == name) return &member.value;
        }
    }
    return nullptr;
}

void Value::Set(std::string name, Value value) {
    if (IsNull()) content = Map();
    // Throws std::bad_variant_access when the value is neither null nor a map.
    Map& map = std::get<Map>(content);
    for (Member& member : map) {
        if (member.name == name) {
            member.value = std::move(value);
            return;
        }
    }
    map.push_back({std::move(name), std::move(value)});
}

const char* Value::KindName() const {
    static const char* const names[] = {"nothing",  "true or false", "a whole number", "a number",
                                        "a number", "a text",        "a list",         "a group of fields"};
    // One name for each type of the variant, in the same order.
    return names[content.index()];
}

}  // namespace engine
