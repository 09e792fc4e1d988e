#include "engine/data/Value.h"

namespace engine {

double Value::Number() const {
    if (auto i = std::get_if<int64_t>(&content)) return static_cast<double>(*i);
    if (auto f = std::get_if<float>(&content)) return *f;
    if (auto d = std::get_if<double>(&content)) return *d;
    return 0;
}

const Value* Value::Find(std::string_view name) const {
    if (const Map* map = AsMap()) {
        for (const Member& member : *map) {
            if (member.name == name) return &member.value;
        }
    }
    return nullptr;
}

void Value::Set(std::string name, Value value) {
    if (IsNull()) content = Map();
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
    return names[content.index()];
}

}  // namespace engine
