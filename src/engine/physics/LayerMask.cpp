#include "engine/physics/LayerMask.h"

#include <optional>

#include "engine/data/Assets.h"
#include "engine/data/Value.h"
#include "engine/physics/LayerNames.h"

namespace engine {

namespace {

std::optional<int> ReadLayer(const Value& from, Reader& reader) {
    if (const std::string* name = from.AsText()) {
        auto* const assetReader = dynamic_cast<AssetReader*>(&reader);
        if (!assetReader) {
            reader.Mistake(from, "layers have no names here");
            return {};
        }
        const Asset<LayerNames> names = assetReader->assets.Get<LayerNames>("Game");
        std::vector<std::string_view> known;
        for (const LayerNames::Entry& each : names->layers) {
            if (each.name == *name) return each.layer;
            known.push_back(each.name);
        }
        reader.Mistake(from, "no layer \"" + *name + "\"" + DidYouMean(*name, known));
        return {};
    }
    const int64_t* layer = from.AsInt();
    if (layer && *layer >= 0 && *layer < 32) return static_cast<int>(*layer);
    reader.WrongKind(from, "a layer from 0 to 31 or its name");
    return {};
}

}  // namespace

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
        if (const auto layer = ReadLayer(each, reader)) to = to | LayerMask{*layer};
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
