#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The names of an enumeration's members; they are what data files and saves hold.
class EnumNames {
public:
    struct Member {
        std::string_view name;
        int value;
    };

    /// `list` is the text between the enumeration's braces.
    explicit EnumNames(const char* list);

    const std::vector<Member>& Members() const { return members; }  ///< in the order of their declaration
    const Member* Find(std::string_view name) const;
    /// The first member of that value, else the number.
    std::string NameOf(int value) const;

private:
    std::vector<Member> members;
};

/// ENUM(Criminal, MeleeHitNPC = 0, KillNPC = 60): an enumeration whose names are data.
/// Values are whole numbers or names of members above.
#define ENUM(Name, ...)                                            \
    enum class Name { __VA_ARGS__ };                               \
    inline const ::engine::EnumNames& NamesOf(Name) {              \
        static const ::engine::EnumNames names(#__VA_ARGS__);      \
        return names;                                              \
    }                                                              \
    inline std::string ToText(Name value) { return NamesOf(value).NameOf(static_cast<int>(value)); }

}  // namespace engine
