#include "engine/data/Enum.h"

#include <charconv>
#include <stdexcept>

namespace engine {

namespace {

std::string_view Trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\n"), last = text.find_last_not_of(" \t\n");
    return first == std::string_view::npos ? std::string_view() : text.substr(first, last - first + 1);
}

}  // namespace

EnumNames::EnumNames(const char* list) {
    std::string_view rest = list;
    int next = 0;
    while (!rest.empty()) {
        const size_t comma = std::min(rest.find(','), rest.size());
        const std::string_view member = rest.substr(0, comma);
        rest.remove_prefix(std::min(comma + 1, rest.size()));
        const size_t equals = std::min(member.find('='), member.size());
        const std::string_view name = Trimmed(member.substr(0, equals));
        if (name.empty()) continue;  // after a trailing comma
        if (equals < member.size()) {
            const std::string_view value = Trimmed(member.substr(equals + 1));
            const auto result = std::from_chars(value.data(), value.data() + value.size(), next);
            if (result.ptr != value.data() + value.size()) {
                const Member* earlier = Find(value);
                if (!earlier) throw std::logic_error("the value of " + std::string(name) + " must be a number");
                next = earlier->value;
            }
        }
        members.push_back({name, next++});
    }
}

const EnumNames::Member* EnumNames::Find(std::string_view name) const {
    for (const Member& member : members) {
        if (member.name == name) return &member;
    }
    return nullptr;
}

std::string EnumNames::NameOf(int value) const {
    for (const Member& member : members) {
        if (member.value == value) return std::string(member.name);
    }
    return std::to_string(value);
}

}  // namespace engine
