#pragma once

#include "engine/paint/TextLayout.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Margins.h"

namespace engine {

class Panel;
struct Drawing;

/// A TextAlign, or whatever the panel in the same rectangle wants.
ENUM(TextPlace, Start, Center, Right, AsPanel)

/// {Text: "Market"} or {Text: {text: "Market", style: "title", color: "vis"}}. In a panel's own rectangle it looks and
/// stands as the panel wants it. What is too long for the rectangle ends in "...".
class Text final : public Graphic {
    DECLARE_COMPONENT()
    std::string FIELD(text);   ///< may hold <color=#D2FF3C>words in other colours</color>
    std::string FIELD(style);  ///< in styles.json5
    std::string FIELD(icon);   ///< a drawing before the text: "icons/cash"
    TextPlace FIELD(align, TextPlace::AsPanel);
    VerticalAlign FIELD(verticalAlign, VerticalAlign::Middle);
    bool FIELD(wraps, false);
    int FIELD(maxLines, 0);      ///< of a text that wraps; 0: any number
    bool FIELD(isClock, false);  ///< all digits are equally wide, so that it keeps still
    Margins FIELD(margins);

public:
    const std::string& GetText() const { return text; }
    void SetText(std::string value);
    const std::string& Icon() const { return icon; }
    void SetIcon(std::string drawing);
    void SetAlign(TextPlace value);
    void SetStyle(std::string name);
    /// Whether all of it can be read in its rectangle.
    bool Fits();
    /// Also when the panel in its rectangle has changed.
    void FindNames() override;

private:
    void OnResized() override;
    void Measure(Axis axis, Extent& extent) override;
    void Paint(Painter& painter, Vec2 size, const Ground& ground) override;

    TextStyle FindStyle() const;
    void Changed();
    /// Set for the width that the rectangle has now.
    const TextLayout& Layout();
    float BoxWidth() const;  ///< that text and icon may fill
    float IconRoom() const;  ///< with the gap behind it

    const Panel* panel = nullptr;      // in the same rectangle
    const Drawing* drawing = nullptr;  // of the icon
    TextStyle inOneLine;
    Margins space;  // its own margins, or the panel's

    TextLayout layout;
    bool isSet = false;      // the layout is that of the text as it is now ...
    float layoutWidth = 0;   // ... for this width
    float naturalWidth = 0;  // in one line
};

}  // namespace engine
