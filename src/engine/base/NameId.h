#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// A name as a number. Whoever asks every frame may make it once and keep it.
struct NameId {
    int value = -1;

    constexpr NameId() = default;
    constexpr NameId(int value) : value(value) {}
    constexpr NameId(std::string_view name) : value(Hash(name)) {}
    constexpr NameId(const char* name) : value(Hash(name)), literal(name) {}
    NameId(const std::string& name) : NameId(std::string_view(name)) {}

    constexpr bool operator==(const NameId& other) const { return value == other.value; }
    std::string Text() const { return literal ? literal : "#" + std::to_string(value); }  ///< for messages

private:
    static constexpr int Hash(std::string_view name) {  // FNV-1a
        uint32_t hash = 0x811c9dc5;
        for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 0x01000193;
        return static_cast<int>(hash);
    }

    const char* literal = nullptr;  // that code has named it by
};

}  // namespace engine
