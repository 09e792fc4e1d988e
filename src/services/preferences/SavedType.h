/*
 * Pairs the types that can be saved with their names in saves and with the Type that reads and
 * writes them. Lists and maps build their names from those of their contents, while records and
 * enumerations bring theirs by SAVED_AS. SavedValue writes these names and compares them when it
 * reads, so values saved under a name no longer match once it is changed here.
 */
#pragma once

#include "core/Names.h"
#include "engine/data/Type.h"
#include "services/preferences/SavedAs.h"

namespace Vontra {
template <class Key, class Value>
class OrderedMap;
}
namespace Vontra::Zan::Common::ProtectedValue {
template <class T, class Key>
class Protected;
namespace Key {
class XorKey;
}
}  // namespace Vontra::Zan::Common::ProtectedValue

namespace Vontra::Zan::Global::Preferences {

template <class T>
struct SavedName {
    static std::string Get() {
        static_assert(requires(const T* none) { SavedNameOf(none); }, "what is saved needs its SAVED_AS");
        // The null pointer is never followed; its type alone picks the right SavedNameOf.
        return SavedNameOf(static_cast<const T*>(nullptr));
    }
};
// The type comes last and as variadic arguments, since the comma in Protected<int, XorKey> would
// split it otherwise.
#define SAVED_NAME(name, ...)                     \
    template <>                                   \
    struct SavedName<__VA_ARGS__> {               \
        static std::string Get() { return name; } \
    };
SAVED_NAME("System.Boolean", bool)
SAVED_NAME("System.Int32", int)
SAVED_NAME("System.Int64", int64_t)
SAVED_NAME("System.Single", float)
SAVED_NAME("System.Double", double)
SAVED_NAME("System.String", std::string)
SAVED_NAME("System.DateTime", DateTime)
SAVED_NAME("Vontra.Zan.Common.ProtectedValue.ProtectedInt",
           Common::ProtectedValue::Protected<int, Common::ProtectedValue::Key::XorKey>)
SAVED_NAME("Vontra.Zan.Common.ProtectedValue.ProtectedFloat",
           Common::ProtectedValue::Protected<float, Common::ProtectedValue::Key::XorKey>)
template <class T>
struct SavedName<std::vector<T>> {
    static std::string Get() { return "List<" + SavedName<T>::Get() + ">"; }
};
template <class Key, class Content>
struct SavedName<OrderedMap<Key, Content>> {
    // A map from texts to lists of int is a Dictionary<System.String,List<System.Int32>>.
    static std::string Get() { return "Dictionary<" + SavedName<Key>::Get() + "," + SavedName<Content>::Get() + ">"; }
};

/// A type of which values can be saved.
struct SavedType {
    std::string name;
    const Type& io;
};
template <class T>
const SavedType& SavedTypeOf() {
    // There is one object for each type, so its address identifies the type; Convert in
    // SavedValue.cpp relies on that.
    static const SavedType type{SavedName<T>::Get(), TypeOf<T>()};
    return type;
}

}  // namespace Vontra::Zan::Global::Preferences
