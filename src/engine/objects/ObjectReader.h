#pragma once

#include "engine/data/Assets.h"
#include "engine/data/TypeName.h"
#include "engine/objects/Search.h"

namespace engine {

class Scene;
class Templates;

/// Reads the fields of components. References to objects are paths from the root of the template or scene, or from the
/// component's own object if they begin with "./".
class ObjectReader : public AssetReader {
public:
    ObjectReader(std::string file, Templates& templates);

    Templates& templates;

    /// Where paths lead while a copy is made; before that, references are only noticed.
    const std::vector<Object*>* roots = nullptr;
    const Object* owner = nullptr;  ///< of the component that is read
    bool metReference = false;
};

/// The object that a reference means. Null for an empty one, after a mistake, and while the template itself is read.
Object* ReadReference(const Value& from, Reader& reader);
void WriteReference(const Object* from, Value& to);

/// References are paths in data: "Body/Door". "." is the root of the template itself.
template <class T>
struct TypeIo<Ref<T>> {
    static void Read(const Value& from, Ref<T>& to, Reader& reader) {
        to = {};
        Object* const object = ReadReference(from, reader);
        if (!object) return;
        if constexpr (std::is_same_v<T, Object>) {
            to = object;
        } else if (T* const component = FindComponent<T>(*object)) {
            to = component;
        } else {
            reader.Mistake(from, object->Path() + " has no " + TypeName<T>());
        }
    }
    static void Write(const Ref<T>& from, Value& to) {
        if constexpr (std::is_same_v<T, Object>) {
            WriteReference(from.Get(), to);
        } else {
            const auto* component = dynamic_cast<const Component*>(from.Get());
            WriteReference(component ? &component->Owner() : nullptr, to);
        }
    }
};

}  // namespace engine
