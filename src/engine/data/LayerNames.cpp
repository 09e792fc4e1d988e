/*
 * Turns layers in data, given as numbers or names, into a layer's number or a mask of 32 bits.
 * Names are looked up in the asset "Game", which the reading functions can get only through an
 * AssetReader. They report mistakes to the Reader and return nothing, while LayerCalled, which has
 * no Reader, throws.
 */
#include "engine/data/LayerNames.h"

#include "engine/data/Assets.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

std::optional<int> Find(const LayerNames& names, const std::string& name) {
    for (const LayerNames::Entry& each : names.layers) {
        if (each.name == name) return each.layer;
    }
    return {};
}

Asset<LayerNames> NamesFor(const Value& from, Reader& reader) {
    // Only an AssetReader brings the Assets that names are looked up in; with another Reader,
    // layers can be given as numbers only.
    auto* const assetReader = dynamic_cast<AssetReader*>(&reader);
    if (assetReader) return assetReader->assets.Get<LayerNames>("Game");
    reader.Mistake(from, "layers have no names here");
    return {};
}

void NoLayer(const Value& from, const std::string& name, std::vector<std::string_view> known, Reader& reader) {
    reader.Mistake(from, "no layer \"" + name + "\"" + DidYouMean(name, known));
}

std::optional<int> ReadNumber(const Value& from, Reader& reader) {
    const int64_t* const layer = from.AsInt();
    // The range is that of the bits in a mask: ReadLayers shifts by this number.
    if (layer && *layer >= 0 && *layer < 32) return static_cast<int>(*layer);
    reader.WrongKind(from, "a layer from 0 to 31 or its name");
    return {};
}

}  // namespace

int LayerCalled(const std::string& name, Assets& assets) {
    const Asset<LayerNames> names = assets.Get<LayerNames>("Game");
    if (const auto layer = Find(*names, name)) return *layer;
    throw DataError("no layer \"" + name + "\"");
}

std::optional<int> ReadLayer(const Value& from, Reader& reader) {
    const std::string* const name = from.AsText();
    if (!name) return ReadNumber(from, reader);
    const Asset<LayerNames> names = NamesFor(from, reader);
    if (!names) return {};
    if (const auto layer = Find(*names, *name)) return layer;
    // Holds views of the texts in `names`, which therefore has to live until NoLayer is done.
    std::vector<std::string_view> known;
    for (const LayerNames::Entry& each : names->layers) known.push_back(each.name);
    NoLayer(from, *name, std::move(known), reader);
    return {};
}

std::optional<uint32_t> ReadLayers(const Value& from, Reader& reader) {
    const auto bit = [](int layer) { return uint32_t{1} << layer; };
    const std::string* const name = from.AsText();
    if (!name) {
        const auto layer = ReadNumber(from, reader);
        // A number is one layer, not a finished mask: 5 gives bit 5, which is 32.
        return layer ? std::optional(bit(*layer)) : std::nullopt;
    }
    const Asset<LayerNames> names = NamesFor(from, reader);
    if (!names) return {};
    // Layers go first, so a mask with the name of a layer is never reached.
    if (const auto layer = Find(*names, *name)) return bit(*layer);
    std::vector<std::string_view> known;
    for (const LayerNames::Entry& each : names->layers) known.push_back(each.name);
    for (const LayerNames::Mask& mask : names->masks) {
        known.push_back(mask.name);
        if (mask.name != *name) continue;
        // A mask of layers 3 and 5 gives 8 | 32 = 40. An entry that names no layer is reported and
        // left out, and the rest still count; a mask without entries gives 0, which is not the
        // same as nothing.
        uint32_t bits = 0;
        for (const std::string& each : mask.layers) {
            const auto layer = Find(*names, each);
            if (!layer) reader.Mistake(from, "the mask \"" + *name + "\" names no layer with \"" + each + "\"");
            if (layer) bits |= bit(*layer);
        }
        return bits;
    }
    NoLayer(from, *name, std::move(known), reader);
    return {};
}

}  // namespace engine
