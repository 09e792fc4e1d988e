/*
 * Registers a bean under each class and interface that it has and finds it again by any of them.
 * Destroyed beans stay in the table; Find, FindAll and Describe skip them when they read. ToText
 * and WithId make the names used in messages.
 */
#include "core/container/BeanTable.h"

#include "engine/data/TypeName.h"
#include "engine/objects/Component.h"

namespace Vontra::Bindora::Core {

void BeanTable::Add(Component& bean) {
    void* const whole = dynamic_cast<void*>(&bean);
    for (const TypedPointer& each : AsEachType(whole, typeid(bean), typeid(Component))) {
        // The pointer stored is the one for this very type, so callers may cast it from void
        // straight to that type.
        beans.Add(each.type, {each.object, &bean});
    }
}

Neighbour BeanTable::Find(const std::type_info& type) const {
    for (const Neighbour& each : beans.ValuesByKey(&type)) {
        if (each.bean) return each;
    }
    return {};
}

std::vector<Neighbour> BeanTable::FindAll(const std::type_info& type) const {
    // A copy, so erasing leaves the table as it is.
    std::vector<Neighbour> all = beans.ValuesByKey(&type);
    std::erase_if(all, [](const Neighbour& each) { return !each.bean; });
    return all;
}

std::string BeanTable::Describe(const std::string& typeIndent, const std::string& beanIndent) const {
    std::string text;
    for (const auto& [type, entries] : beans) {
        text += typeIndent + TypeName(*type) + ": \n";
        for (const Neighbour& entry : entries) {
            if (entry.bean) text += beanIndent + WithId(ToText(*entry.bean), entry.bean->Owner()) + "\n";
        }
    }
    return text;
}

std::string ToText(const Component& bean) { return bean.Owner().Name() + " (" + TypeName(typeid(bean)) + ")"; }

std::string WithId(const std::string& text, const Object& object) {
    return text + " (id = " + std::to_string(object.Id()) + "),";
}

}  // namespace Vontra::Bindora::Core
