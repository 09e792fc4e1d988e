#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "engine/paint/TextStyle.h"
#include "engine/ui/layout/Margins.h"

namespace engine {

/// A colour that styles.json5 calls by its name there, or as "ff8800".
struct Hue : Color {
    using Color::Color;
    Hue() = default;
    Hue(const Color& color) : Color(color) {}
};
template <>
struct TypeIo<Hue> {
    static void Read(const Value& from, Hue& to, Reader& reader);
    static void Write(const Hue& from, Value& to);
};

struct NamedColor {
    std::string FIELD(name);
    Color FIELD(color);
};

struct TextLook {
    std::string FIELD(name);
    std::string FIELD(font);
    float FIELD(size, 16, "canvas units", {1, 500});
    float FIELD(lineHeight, 0, "canvas units");  ///< 0: the font's own

    TextStyle style;  ///< made of the above
};

/// Where panels have their cut corners.
ENUM(CutCorners, None, BottomRight,
     Inwards,  // towards the middle of the screen
     Minimap)  // upper right and lower left

/// Where a shade over the world ends in nothing.
ENUM(ShadeEnd, None, Below, Right)

/// What lies on a panel takes its colours from it.
struct PanelLook {
    std::string FIELD(name);
    Hue FIELD(ground, Color(0, 0, 0, 0));
    Hue FIELD(groundBelow, Color(0, 0, 0, 0));  ///< where it differs, the ground changes to it downwards
    float FIELD(opacity, 1, nullptr, {0, 1});
    ShadeEnd FIELD(fades, ShadeEnd::None);
    Hue FIELD(content);          ///< texts and icons
    Hue FIELD(second);           ///< less important ones
    bool FIELD(hasHues, false);  ///< icons may have colours of their own
    Hue FIELD(border, Color(0, 0, 0, 0));
    float FIELD(borderWidth, 0, "canvas units");
    CutCorners FIELD(corners, CutCorners::BottomRight);
    float FIELD(cut, 0, "canvas units");  ///< 0: as suits the size
    Hue FIELD(hover);                     ///< the ground goes there ...
    float FIELD(hoverShare, 0.18f);       ///< ... by that much while the mouse is over it
    float FIELD(hoverOpacity, 0);         ///< that it gains meanwhile
    std::string FIELD(text);              ///< style of a text that the panel itself holds; empty: by its height
    TextAlign FIELD(align, TextAlign::Center);
    Margins FIELD(padding);       ///< round that text
    std::string FIELD(chosen);    ///< the look while it is chosen, as a tab or a row can be; empty: the same
    std::string FIELD(disabled);  ///< the look while it takes no input; empty: the same
};

struct TextByHeight {
    float FIELD(height, 0, "canvas units");
    std::string FIELD(text);
};

struct DrawingHue {
    std::string FIELD(drawing);
    Hue FIELD(color);
};

struct StyleData {
    std::vector<NamedColor> FIELD(colors);
    Hue FIELD(ink);     ///< what is pressed goes there a little; within rings and between notches
    Hue FIELD(paper);   ///< rings, and what lies on no panel
    Hue FIELD(second);  ///< less important texts that lie on no panel
    Hue FIELD(accent);  ///< switches that are on, sliders, tape, gains
    Hue FIELD(loss);    ///< what an upgrade would take away
    std::vector<TextLook> FIELD(texts);
    std::vector<TextByHeight> FIELD(buttonTexts);  ///< the highest first
    std::vector<DrawingHue> FIELD(drawings);
    std::vector<PanelLook> FIELD(panels);
};

}  // namespace engine
