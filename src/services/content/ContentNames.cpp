#include "services/content/ContentNames.h"

#include "core/Names.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/paint/DrawingSet.h"
#include "engine/render/models/Models.h"
#include "services/content/KeyTable.h"
#include "services/localization/LocalizationFile.h"

namespace Vontra::Zan::Global::Content {

ContentNames::ContentNames(const Files& files) {
    const Value keysByCategory = files.Read("content/Keys.json5");
    for (const auto& [category, keys] : *keysByCategory.AsMap()) Add(categories[category], "", keys);
    for (const KeyTable* table = KeyTable::First(); table; table = table->Next()) {
        for (std::string& key : table->Keys()) categories[table->Category()].insert(std::move(key));
    }
    const DrawingSet drawings(files);
    for (const Drawing& drawing : drawings.All()) categories["Drawing"].insert(drawing.name);
    for (std::string& name : Models(files).Names()) categories["Model"].insert(std::move(name));
    for (std::string& path : files.List("templates")) categories["Template"].insert(std::move(path));
    for (const std::string& shop : files.List("shop")) AddPacks(files.Read("shop/" + shop + ".json5"));
    const Localization::Translations texts = ReadLocalizationFile(files, Localization::LanguageType::En);
    for (const auto& [key, text] : texts) categories["Text"].insert(key);
}

void ContentNames::AddPacks(const Value& shop) {
    const Value* const packs = shop.Find("IAPList");
    if (!packs || !packs->AsList()) return;
    for (const Value& pack : *packs->AsList()) {
        const Value* const id = pack.Find("Id");
        if (id && id->AsText()) categories["Pack"].insert(*id->AsText());
    }
}

namespace {

/// "Sport_1..3": where the digits before the dots begin; npos for any other text.
size_t FindRange(const std::string& text) {
    const size_t dots = text.find("..");
    if (dots == std::string::npos) return dots;
    const size_t before = text.find_last_not_of("0123456789", dots - 1);
    return before == std::string::npos ? 0 : before + 1;
}

}  // namespace

void ContentNames::Add(std::set<std::string>& keys, const std::string& beginning, const Value& endings) {
    if (const Value::List* items = endings.AsList()) {
        for (const Value& item : *items) Add(keys, beginning, item);
    } else if (const Value::Map* groups = endings.AsMap()) {
        for (const auto& [name, more] : *groups) Add(keys, beginning + name, more);
    } else if (const std::string& ending = *endings.AsText(); FindRange(ending) == std::string::npos) {
        keys.insert(beginning + ending);
    } else {
        const size_t first = FindRange(ending);
        const int last = std::stoi(ending.substr(ending.find("..") + 2));
        for (int i = std::stoi(ending.substr(first)); i <= last; ++i) {
            keys.insert(beginning + ending.substr(0, first) + std::to_string(i));
        }
    }
}

const std::set<std::string>* ContentNames::Find(std::string_view category) const {
    const auto found = categories.find(category);
    return found == categories.end() ? nullptr : &found->second;
}

std::string ContentNames::Complaint(std::string_view kinds, const std::string& name) const {
    if (name.empty()) return {};
    std::vector<std::string_view> known;
    for (std::string_view rest = kinds; !rest.empty();) {
        const std::string_view kind = rest.substr(0, rest.find(", "));
        rest.remove_prefix(std::min(kind.size() + 2, rest.size()));
        const std::set<std::string>* const keys = Find(kind);
        if (!keys) return "its field asks for the keys of \"" + std::string(kind) + "\", which is no category";
        if (keys->contains(name)) return {};
        known.insert(known.end(), keys->begin(), keys->end());
    }
    return "no " + std::string(kinds) + " \"" + name + "\"" + DidYouMean(name, known);
}

}  // namespace Vontra::Zan::Global::Content
