#pragma once

#include <deque>
#include <list>
#include <memory>
#include <unordered_map>

#include "engine/data/Value.h"
#include "engine/objects/ObjectReader.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Content {

using Records = std::vector<std::unique_ptr<const IInfo>>;

/// Makes records of files such as
/// ```
/// {
///     all: {type: "RangeWeaponInfo", weaponSlot: "Pistol"},  // what the records of this file have in common
///     "Weapon/Pistol/Pistol1": {damage: 12, fireRate: 4},
///     "Weapon/Pistol/Pistol2": {like: "Weapon/Pistol/Pistol1", damage: 15},
/// }
/// ```
class ContentReader {
public:
    explicit ContentReader(Templates& templates) : templates(templates) {}

    /// Its records are of that kind or one below it; of any when it is null, and then each needs its "type". `keys` is
    /// the category of their keys, or null.
    void Add(const std::string& file, Value records, const Class* kind, const char* keys = nullptr);
    void AddMistake(std::string text) { mistakes.push_back(std::move(text)); }
    /// In the order in which they came. Throws a DataError with all mistakes, one a line.
    Records Finish();
    /// Where that record stands: "content/buffs/Buffs.json5:4"
    std::string PlaceOf(const IInfo& record) const;

private:
    struct File;
    /// What a file says of a record.
    struct Draft {
        const std::string& name;
        const Value& fields;
        File& file;
    };
    struct File {
        Value records;
        ObjectReader reader;
        const Class* kind;
        const Draft* common = nullptr;
    };

    std::unique_ptr<const IInfo> Make(const Draft& draft);
    std::unique_ptr<Described> Create(const std::vector<const Draft*>& lineage);
    /// The record, what it is like, what that one is like ...
    std::vector<const Draft*> LineageOf(const Draft& draft);
    const Draft* FindBase(const Draft& draft);
    void ThrowMistakes();

    Templates& templates;
    std::list<File> files;
    std::deque<Draft> drafts;
    std::unordered_map<std::string_view, const Draft*> byName;
    std::vector<std::string> mistakes;
};

}  // namespace Vontra::Zan::Global::Content
