#pragma once

#include <string>
#include <typeinfo>

namespace engine {

/// "Vontra.Zan.Mission.Police.PoliceManager": namespaces joined by ".", unnamed ones left out.
std::string TypeName(const std::type_info& type);
template <class T>
std::string TypeName() {
    return TypeName(typeid(T));
}

/// Whether a class has another among its bases, or is that class.
bool IsKindOf(const std::type_info& type, const std::type_info& base);

}  // namespace engine
