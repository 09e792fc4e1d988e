#pragma once

#include "core/collections/OrderedMap.h"
#include "core/numbers/Protected.h"
#include "engine/data/TypeName.h"
#include "engine/data/Value.h"

namespace Vontra::Zan::Global::Preferences {

/// The name of a type in saves. It has to stay: one whose class is renamed or moved gets its old name here.
template <class T>
struct SavedName {
    static std::string Get() { return TypeName<T>(); }
};
#define SAVED_NAME(T, name)                         \
    template <>                                     \
    struct SavedName<T> {                           \
        static std::string Get() { return name; }   \
    };
SAVED_NAME(bool, "System.Boolean")
SAVED_NAME(int, "System.Int32")
SAVED_NAME(int64_t, "System.Int64")
SAVED_NAME(float, "System.Single")
SAVED_NAME(double, "System.Double")
SAVED_NAME(std::string, "System.String")
SAVED_NAME(DateTime, "System.DateTime")
SAVED_NAME(ProtectedInt, "Vontra.Zan.Common.ProtectedValue.ProtectedInt")
SAVED_NAME(ProtectedFloat, "Vontra.Zan.Common.ProtectedValue.ProtectedFloat")
template <class T>
struct SavedName<std::vector<T>> {
    static std::string Get() { return "List<" + SavedName<T>::Get() + ">"; }
};
template <class Key, class Content>
struct SavedName<OrderedMap<Key, Content>> {
    static std::string Get() { return "Dictionary<" + SavedName<Key>::Get() + "," + SavedName<Content>::Get() + ">"; }
};

/// A type of which values can be saved.
struct SavedType {
    std::string name;
    const Type& io;
};
template <class T>
const SavedType& SavedTypeOf() {
    static const SavedType type{SavedName<T>::Get(), TypeOf<T>()};
    return type;
}

/// A value as saves hold it: {name: ..., "$type": ...} or {"$content": ..., "$type": ...}.
struct SavedValue {
    Value content;
    std::string type;  ///< its name

    SavedValue(const SavedType& type, const void* value);
    /// Throws a DataError for what is no such text.
    explicit SavedValue(const std::string& text);

    std::string Text() const;
    /// Numbers, flags and texts turn into each other. What else can't become that type throws a DataError. Parts that
    /// can't be read keep their default; these mistakes are the answer.
    std::vector<std::string> Read(const SavedType& as, void* to) const;
};

}  // namespace Vontra::Zan::Global::Preferences
