#pragma once

#include <string_view>

#include "engine/paint/DrawingSet.h"
#include "engine/paint/FontSet.h"
#include "engine/ui/graphics/Ground.h"
#include "engine/ui/graphics/Looks.h"

namespace engine {

/// How everything on the screens looks, by name: styles.json5, fonts.json5 and the drawings.
class Styles {
public:
    /// Throws a DataError with all mistakes of a file.
    explicit Styles(const Files& files);

    // These throw a DataError when there is none of that name.
    Color GetColor(std::string_view name) const;           ///< "vis", or "ff8800"
    const TextLook& GetText(std::string_view name) const;  ///< the first one for ""
    const PanelLook& GetPanel(std::string_view name) const;
    const Drawing& GetDrawing(std::string_view name) const;

    const Color& Ink() const { return data.ink; }
    const Color& Paper() const { return data.paper; }
    const Color& Second() const { return data.second; }
    const Color& Accent() const { return data.accent; }
    const Color& Loss() const { return data.loss; }
    Ground BareGround() const { return {data.paper, data.second, true}; }

    /// What a text is set in that fills a button of that height.
    const TextLook& TextForHeight(float height) const;
    /// The colour that a drawing has of its own on dark grounds; null when it takes that of the texts.
    const Color* HueOf(const Drawing& drawing) const;

private:
    const FontSet fonts;
    const DrawingSet drawings;
    StyleData data;
};

}  // namespace engine
