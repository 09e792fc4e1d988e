#include "engine/ui/graphics/Styles.h"

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/data/Value.h"

namespace engine {

namespace {

/// Knows the colours by name.
class StyleReader final : public Reader {
public:
    using Reader::Reader;

    const Color* Find(std::string_view name) const {
        const auto found =
            std::find_if(colors.begin(), colors.end(), [&](const NamedColor& each) { return each.name == name; });
        return found == colors.end() ? nullptr : &found->color;
    }

    std::vector<NamedColor> colors;
};

/// The one of that name, or a DataError with the nearest one.
template <class T>
const T& Get(const std::vector<T>& all, std::string_view name, const char* what) {
    std::vector<std::string_view> known;
    for (const T& each : all) {
        if (each.name == name) return each;
        known.push_back(each.name);
    }
    throw DataError(std::string("no ") + what + " \"" + std::string(name) + "\"" + DidYouMean(name, known));
}

}  // namespace

void TypeIo<Hue>::Read(const Value& from, Hue& to, Reader& reader) {
    const auto* const styles = dynamic_cast<StyleReader*>(&reader);
    const Color* const named = styles && from.AsText() ? styles->Find(*from.AsText()) : nullptr;
    if (named) {
        to = *named;
    } else {
        TypeIo<Color>::Read(from, to, reader);
    }
}
void TypeIo<Hue>::Write(const Hue& from, Value& to) { TypeIo<Color>::Write(from, to); }

Styles::Styles(const Files& files) : fonts(files.Read("fonts.json5"), "fonts.json5"), drawings(files) {
    StyleReader reader("styles.json5");
    const Value value = files.Read(reader.File());
    if (const Value* colors = value.Find("colors"))
        TypeIo<std::vector<NamedColor>>::Read(*colors, reader.colors, reader);
    TypeIo<StyleData>::Read(value, data, reader);
    if (data.texts.empty()) reader.Mistake(value, "there must be a text style");
    reader.ThrowMistakes();
    for (TextLook& text : data.texts) {
        text.style.font = &fonts.Get(text.font);
        text.style.size = text.size;
        text.style.lineHeight = text.lineHeight;
    }
    for (const TextByHeight& each : data.buttonTexts) GetText(each.text);
    for (const DrawingHue& each : data.drawings) GetDrawing(each.drawing);
    for (const PanelLook& each : data.panels) {
        if (!each.text.empty()) GetText(each.text);
        if (!each.chosen.empty()) GetPanel(each.chosen);
        if (!each.disabled.empty()) GetPanel(each.disabled);
    }
}

Color Styles::GetColor(std::string_view name) const {
    const auto isNamed = [&](const NamedColor& each) { return each.name == name; };
    const auto found = std::find_if(data.colors.begin(), data.colors.end(), isNamed);
    if (found != data.colors.end()) return found->color;
    Color color;
    Reader reader("color");
    TypeIo<Color>::Read(Value(std::string(name)), color, reader);
    if (!reader.Mistakes().empty()) return Get(data.colors, name, "color").color;
    return color;
}

const TextLook& Styles::GetText(std::string_view name) const {
    return name.empty() ? data.texts.front() : Get(data.texts, name, "text style");
}
const PanelLook& Styles::GetPanel(std::string_view name) const { return Get(data.panels, name, "panel style"); }
const Drawing& Styles::GetDrawing(std::string_view name) const { return Get(drawings.All(), name, "drawing"); }

const TextLook& Styles::TextForHeight(float height) const {
    const auto fits = [&](const TextByHeight& each) { return height >= each.height; };
    const auto found = std::find_if(data.buttonTexts.begin(), data.buttonTexts.end(), fits);
    return found == data.buttonTexts.end() ? data.texts.back() : GetText(found->text);
}

const Color* Styles::HueOf(const Drawing& drawing) const {
    const auto isFor = [&](const DrawingHue& each) { return each.drawing == drawing.name; };
    const auto found = std::find_if(data.drawings.begin(), data.drawings.end(), isFor);
    return found == data.drawings.end() ? nullptr : &found->color;
}

}  // namespace engine
