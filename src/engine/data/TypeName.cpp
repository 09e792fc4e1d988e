/*
 * Reads what the C++ runtime knows of a class: its name, its bases and where each base lies within
 * an object. The name comes from the demangler; the other two walks go up the class descriptions
 * of the Itanium ABI, which has one kind for a single plain base and another for all other
 * inheritance. A class without bases matches neither cast, and that ends the recursion.
 */
#include "engine/data/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string TypeName(const std::type_info& type) {
    char* demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    std::string name = demangled ? demangled : type.name();
    // The demangler allocates its result with malloc, so it is freed here; after a failure it is
    // null, which free ignores.
    std::free(demangled);
    const std::string_view unnamed = "(anonymous namespace)::";
    // Must run before "::" is replaced, or the pattern would no longer match: "a::(anonymous
    // namespace)::B" becomes "a::B", then "a.B".
    for (size_t at; (at = name.find(unnamed)) != std::string::npos;) name.erase(at, unnamed.size());
    for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
    return name;
}

// Bases that are not public count here too, unlike in AsEachType.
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

namespace {

/// Where a base lies: at a fixed place or, when it is virtual, at one that the object's table of functions tells.
void* BaseOf(void* object, const abi::__base_class_type_info& base) {
    std::ptrdiff_t offset = base.__offset();
    // For a virtual base the offset leads into the table of functions, whose address is the
    // object's first word; the real distance stands there.
    if (base.__is_virtual_p()) offset = *reinterpret_cast<const std::ptrdiff_t*>(*static_cast<const char**>(object) + offset);
    return static_cast<char*>(object) + offset;
}

void AddEachType(void* object, const std::type_info& type, const std::type_info& except, std::vector<TypedPointer>& all) {
    // Ends this whole branch, so the bases of `except` are not reached through it.
    if (type == except) return;
    for (const TypedPointer& known : all) {
        if (known.type == &type) return;  // a virtual base, met on another way
    }
    all.push_back({&type, object});
    if (auto single = dynamic_cast<const abi::__si_class_type_info*>(&type)) {
        // This kind of description means one public, non-virtual base at offset zero, so the
        // address stays the same.
        AddEachType(object, *single->__base_type, except, all);
    } else if (auto several = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) {
        for (unsigned i = 0; i < several->__base_count; ++i) {
            const abi::__base_class_type_info& base = several->__base_info[i];
            // A base that is not public is passed over together with all that lies above it.
            if (base.__is_public_p()) AddEachType(BaseOf(object, base), *base.__base_type, except, all);
        }
    }
}

}  // namespace

std::vector<TypedPointer> AsEachType(void* object, const std::type_info& type, const std::type_info& except) {
    std::vector<TypedPointer> all;
    AddEachType(object, type, except, all);
    return all;
}

}  // namespace engine
