#pragma once

#include <string>
#include <typeinfo>
#include <vector>

namespace engine {

/// "Vontra.Zan.Mission.Police.PoliceManager": namespaces joined by ".", unnamed ones left out.
std::string TypeName(const std::type_info& type);
template <class T>
std::string TypeName() {
    return TypeName(typeid(T));
}

/// Whether a class has another among its bases, or is that class.
bool IsKindOf(const std::type_info& type, const std::type_info& base);

/// An object seen as one of its types.
struct TypedPointer {
    const std::type_info* type;
    void* object;
};

/// A whole object as its own class and as each of its public bases, each once. `except` and the bases of that are left
/// out. Only for classes with virtual functions.
std::vector<TypedPointer> AsEachType(void* object, const std::type_info& type, const std::type_info& except = typeid(void));

}  // namespace engine
