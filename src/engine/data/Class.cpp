#include "engine/data/Class.h"

#include <algorithm>
#include <unordered_map>

#include "engine/data/Reader.h"
#include "engine/data/TypeName.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

constinit const Class* first = nullptr;  // the list that all registrations hang themselves into

}  // namespace

Class::Class(const std::type_info& type, Described* (*create)(), const Description& (*describe)())
    : type(type), create(create), describe(describe), fullName(TypeName(type)), next(first) {
    first = this;
}

std::string_view Class::Name() const {
    const std::string_view full = fullName;
    return full.substr(full.rfind('.') + 1);  // npos + 1 is 0
}

const Class* Class::Find(std::string_view name) {
    using Index = std::unordered_map<std::string_view, const Class*>;
    static const Index index = [] {
        Index classes;
        for (const Class* each = first; each; each = each->next) {
            const auto [known, isNew] = classes.emplace(each->Name(), each);
            if (!isNew) known->second = nullptr;
        }
        for (const Class* each = first; each; each = each->next) classes[each->fullName] = each;
        return classes;
    }();
    const auto found = index.find(name);
    return found == index.end() ? nullptr : found->second;
}

const Class* Class::Find(std::string_view name, const std::type_info& kind) {
    const auto isWanted = [&](const Class& each) { return !each.IsAbstract() && IsKindOf(each.type, kind); };
    if (const Class* const only = Find(name)) return isWanted(*only) ? only : nullptr;
    const Class* found = nullptr;
    for (const Class* each = first; each; each = each->next) {
        if (each->Name() != name || !isWanted(*each)) continue;
        if (found) return nullptr;
        found = each;
    }
    return found;
}

std::string Class::WhyNot(std::string_view name) {
    std::string sameName;
    std::vector<std::string_view> known;
    for (const Class* each : All()) {
        if (each->Name() == name) sameName.append(sameName.empty() ? ": there are " : " and ").append(each->FullName());
        known.push_back(each->Name());
    }
    return sameName.find(" and ") != std::string::npos ? sameName : DidYouMean(name, known);
}

std::vector<const Class*> Class::All() {
    std::vector<const Class*> all;
    for (const Class* each = first; each; each = each->next) all.push_back(each);
    std::sort(all.begin(), all.end(), [](const Class* a, const Class* b) { return a->fullName < b->fullName; });
    return all;
}

void Class::RefuseDoubles() {
    const std::vector<const Class*> all = All();
    for (size_t i = 1; i < all.size(); ++i) {
        if (all[i - 1]->fullName == all[i]->fullName) throw DataError("two classes are named " + all[i]->fullName);
    }
}

}  // namespace engine
