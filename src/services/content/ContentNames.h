#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/data/Reader.h"

namespace engine {
class Files;
}

namespace Vontra::Zan::Global::Content {

/// The keys that data may name, by category: those of data/content/Keys.json5, and those that code names itself.
/// "Drawing", "Model", "Template", "Pack" and "Text" are categories too: what lies in data/drawings, data/models,
/// data/templates and data/shop, and what is said in English.
class ContentNames final : public engine::KnownNames {
public:
    /// Throws a DataError when a file of names can't be read, or two models have one name.
    explicit ContentNames(const engine::Files& files);

    /// Null for what is no category.
    const std::set<std::string>* Find(std::string_view category) const;
    std::string Complaint(std::string_view kinds, const std::string& name) const override;

private:
    void AddPacks(const engine::Value& shop);
    /// See the notation at the beginning of the file.
    void Add(std::set<std::string>& keys, const std::string& beginning, const engine::Value& endings);

    std::map<std::string, std::set<std::string>, std::less<>> categories;
};

}  // namespace Vontra::Zan::Global::Content
