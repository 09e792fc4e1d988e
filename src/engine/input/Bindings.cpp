#include "engine/input/Bindings.h"

#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace engine {

Bindings Bindings::Read(const Files& files) {
    Bindings bindings;
    Reader reader("controls.json5");
    TypeIo<Bindings>::Read(files.Read(reader.File()), bindings, reader);
    reader.ThrowMistakes();
    return bindings;
}

Key Binding::KeyFor(bool isPad) const {
    for (const Key key : keys) {
        if (IsPadKey(key) == isPad) return key;
    }
    return Key::None;
}

const Binding* Bindings::Find(std::string_view name) const {
    for (const Binding& binding : controls) {
        if (binding.name == name) return &binding;
    }
    return nullptr;
}

}  // namespace engine
