#include "engine/physics/LayerMask.h"

#include "engine/data/Value.h"

namespace engine {

void TypeIo<LayerMask>::Read(const Value& from, LayerMask& to, Reader& reader) {
    const std::string* text = from.AsText();
    const Value::List* layers = from.AsList();
    if (text && *text == "All") {
        to = LayerMask::All();
        return;
    }
    if (!layers) return reader.WrongKind(from, "a list of layers or \"All\"");
    to = {};
    for (const Value& each : *layers) {
        const int64_t* layer = each.AsInt();
        if (layer && *layer >= 0 && *layer < 32) {
            to = to | LayerMask{static_cast<int>(*layer)};
        } else {
            reader.WrongKind(each, "a layer from 0 to 31");
        }
    }
}

void TypeIo<LayerMask>::Write(const LayerMask& from, Value& to) {
    if (from == LayerMask::All()) {
        to = "All";
        return;
    }
    Value::List layers;
    for (int layer = 0; layer < 32; ++layer) {
        if (from.Has(layer)) layers.push_back(layer);
    }
    to = std::move(layers);
}

}  // namespace engine
