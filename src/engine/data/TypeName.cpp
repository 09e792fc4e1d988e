#include "engine/data/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string TypeName(const std::type_info& type) {
    char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name = demangled ? demangled : type.name();
    std::free(demangled);
    const std::string_view unnamed = "(anonymous namespace)::";
    for (size_t at; (at = name.find(unnamed)) != std::string::npos;) name.erase(at, unnamed.size());
    for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
    return name;
}

bool IsKindOf(const std::type_info& type, const std::type_info& base) {
    if (type == base) return true;
    if (auto single = dynamic_cast<const abi::__si_class_type_info*>(&type)) return IsKindOf(*single->__base_type, base);
    if (auto several = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) {
        for (unsigned i = 0; i < several->__base_count; ++i) {
            if (IsKindOf(*several->__base_info[i].__base_type, base)) return true;
        }
    }
    return false;
}

}  // namespace engine
