/*
 * Reads and changes the named entries of one Value, and notes in `changed` that there is something
 * new to keep. The setters compare first, so setting what is already there leaves the flag alone
 * and causes no needless write. Nothing here clears the flag again.
 */
#include "engine/platform/preferences/Preferences.h"

namespace engine {

std::string Preferences::GetText(const std::string& name, const std::string& missing) const {
    const Value* value = entries.Find(name);
    const std::string* text = value ? value->AsText() : nullptr;
    return text ? *text : missing;
}

int Preferences::GetInt(const std::string& name, int missing) const {
    const Value* value = entries.Find(name);
    // Numbers set through SetInt fit an int, so the cast below gives them back unchanged.
    const int64_t* number = value ? value->AsInt() : nullptr;
    return number ? static_cast<int>(*number) : missing;
}

void Preferences::SetText(const std::string& name, const std::string& text) {
    const Value* old = entries.Find(name);
    // An entry that holds a number gives no text here, so it counts as different and is replaced.
    if (old && old->AsText() && *old->AsText() == text) return;
    entries.Set(name, text);
    changed = true;
}

void Preferences::SetInt(const std::string& name, int number) {
    const Value* old = entries.Find(name);
    if (old && old->AsInt() && *old->AsInt() == number) return;
    entries.Set(name, number);
    changed = true;
}

void Preferences::Remove(const std::string& name) {
    if (Value::Map* members = entries.AsMap()) {
        if (std::erase_if(*members, [&](const Value::Member& member) { return member.name == name; })) changed = true;
    }
}

std::vector<std::string> Preferences::Names() const {
    std::vector<std::string> names;
    if (const Value::Map* members = entries.AsMap()) {
        for (const Value::Member& member : *members) names.push_back(member.name);
    }
    return names;
}

}  // namespace engine
