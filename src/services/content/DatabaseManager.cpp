/*
 * Reads the content once, in PostResolved, and from then on answers lookups by key and gives out
 * the whole catalogue. The records own the data; the list and the index only point into them.
 * GetInfo and FindInfo go through Find and check the type themselves, and the two functions at the
 * end build the errors that GetInfo throws.
 */
#include <stdexcept>
#include <unordered_map>

#include "core/Manager.h"
#include "engine/data/TypeName.h"
#include "engine/objects/World.h"
#include "services/content/ContentLists.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Content {

class DatabaseManager final : public Component, public virtual IDatabaseManager, public virtual IPostResolved {
    COMPONENT()

    Records records;
    std::vector<const IInfo*> all;
    // The keys are views of the names inside the records, so a record must outlive its entry.
    std::unordered_map<std::string_view, const IInfo*> indexedDatabase;

    void PostResolved() override {
        records = ReadContent(GetWorld().GetFiles(), GetWorld().GetTemplates());
        for (const auto& record : records) {
            all.push_back(record.get());
            indexedDatabase.emplace(record->GetName(), record.get());
        }
    }

    const IInfo* Find(std::string_view infoName) const override {
        const auto found = indexedDatabase.find(infoName);
        return found == indexedDatabase.end() ? nullptr : found->second;
    }
    const std::vector<const IInfo*>& All() const override { return all; }
};

void IDatabaseManager::ThrowNoSuchInfo(std::string_view infoName, const std::type_info& type) {
    throw std::runtime_error("Datatabse not contains info with name '" + std::string(infoName) + "' and type '" +
                             TypeName(type) + "'!");
}

void IDatabaseManager::ThrowOtherKind(const IInfo& info, const std::type_info& type) {
    throw std::runtime_error("'" + info.GetName() + "' is of the type " + info.GetClass().FullName() + " and no " +
                             TypeName(type));
}

}  // namespace Vontra::Zan::Global::Content
