/*
 * Reads layers and masks from data and writes them back. A mask is tried as text, then as a list,
 * then as an allBut object; it is written as "All" or as a list of numbers, so names don't survive
 * a round trip.
 */
#include "engine/physics/LayerMask.h"

#include "engine/data/LayerNames.h"
#include "engine/data/Value.h"

namespace engine {

void TypeIo<Layer>::Read(const Value& from, Layer& to, Reader& reader) {
    if (const auto layer = ReadLayer(from, reader)) to.number = *layer;
}

void TypeIo<Layer>::Write(const Layer& from, Value& to) { to = from.number; }

void TypeIo<LayerMask>::Read(const Value& from, LayerMask& to, Reader& reader) {
    const std::string* const text = from.AsText();
    if (text && *text == "All") {
        to = LayerMask::All();
    } else if (text) {
        // If this yields nothing, the mask keeps its former value; in a list, only that entry is
        // left out.
        if (const auto layers = ReadLayers(from, reader)) to = LayerMask::FromBits(*layers);
    } else if (const Value::List* const layers = from.AsList()) {
        to = {};
        for (const Value& each : *layers) {
            if (const auto bits = ReadLayers(each, reader)) to = to | LayerMask::FromBits(*bits);
        }
    } else if (const Value* const others = from.Find("allBut")) {
        // Reads the inner mask by the same rules, then flips it: allBut [2] gives the 31 other
        // layers.
        Read(*others, to, reader);
        to = ~to;
    } else {
        reader.WrongKind(from, "a mask's name, a list of layers, {allBut: [...]} or \"All\"");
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
