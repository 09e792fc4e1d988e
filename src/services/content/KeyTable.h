#pragma once

#include <string>
#include <vector>

namespace Vontra::Zan::Global::Content {

/// KEYS(Currencies, "Currency", Money = "Currency/Money", Gems = "Currency/Gems"): keys that code names itself, as
/// Currencies::Money. They need not stand among the others of their category, in data/content/Keys.json5.
#define KEYS(Name, category, ...)                                                           \
    namespace Name {                                                                        \
    using Key = const char*;                                                                \
    inline constexpr Key __VA_ARGS__;                                                       \
    inline const ::Vontra::Zan::Global::Content::KeyTable keyTable(category, #__VA_ARGS__); \
    }

/// All tables hang themselves into one list before main().
class KeyTable {
public:
    /// `list` is the text between the braces of KEYS.
    KeyTable(const char* category, const char* list);

    const char* Category() const { return category; }
    std::vector<std::string> Keys() const;
    const KeyTable* Next() const { return next; }
    static const KeyTable* First();

private:
    const char* const category;
    const char* const list;
    const KeyTable* const next;
};

}  // namespace Vontra::Zan::Global::Content
