/*
 * Chains the key tables into one list and cuts the keys out of the text of each.
 */
#include "services/content/KeyTable.h"

namespace Vontra::Zan::Global::Content {

// Null before any constructor runs, so a table of any source file can hang itself in.
static constinit const KeyTable* first = nullptr;

KeyTable::KeyTable(const char* category, const char* list) : category(category), list(list), next(first) {
    first = this;
}

const KeyTable* KeyTable::First() { return first; }

std::vector<std::string> KeyTable::Keys() const {
    std::vector<std::string> keys;
    const std::string text = list;
    // Takes what stands between each pair of quotes: Money = "Currency/Money" gives
    // Currency/Money.
    for (size_t open = text.find('"'); open != std::string::npos;) {
        const size_t close = text.find('"', open + 1);
        keys.push_back(text.substr(open + 1, close - open - 1));
        open = text.find('"', close + 1);
    }
    return keys;
}

}  // namespace Vontra::Zan::Global::Content
