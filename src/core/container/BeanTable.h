#pragma once

#include <string>
#include <typeinfo>

#include "core/container/MultiMap.h"
#include "core/container/Neighbour.h"

namespace engine {
class Object;
}  // namespace engine

namespace Vontra::Bindora::Core {

/// Beans by each class and interface that they have, in the order of their registration. Destroyed ones are passed
/// over.
class BeanTable {
public:
    void Add(engine::Component& bean);

    bool Has(const std::type_info& type) const { return beans.Find(&type); }
    bool IsEmpty() const { return beans.IsEmpty(); }
    /// The first one, as that type. Empty when there is none.
    Neighbour Find(const std::type_info& type) const;
    std::vector<Neighbour> FindAll(const std::type_info& type) const;

    /// A line for each type and each bean, for people.
    std::string Describe(const std::string& typeIndent, const std::string& beanIndent) const;

private:
    MultiMap<const std::type_info*, Neighbour> beans;
};

/// "Police (Vontra.Zan.Mission.Police.PoliceManager)": for messages.
std::string ToText(const engine::Component& bean);
/// "Police (id = 7),"
std::string WithId(const std::string& text, const engine::Object& object);

}  // namespace Vontra::Bindora::Core
