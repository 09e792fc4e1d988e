#include "engine/paint/TextLayout.h"

#include "engine/math/Scalar.h"
#include "engine/paint/ColoredText.h"
#include "engine/paint/Font.h"
#include "engine/paint/FontFace.h"
#include "engine/paint/LineBreaker.h"
#include "engine/paint/Shaper.h"

namespace engine {

namespace {

constexpr std::u32string_view Dots = U"...";

struct Line {
    std::vector<ShapedGlyph> glyphs;  // lengths in canvas units
    size_t begin = 0;                 // its first letter in the text
    float width = 0;
};

/// Turns a text into lines of shaped glyphs.
class Typesetter {
public:
    Typesetter(ColoredText& text, const TextStyle& style, ReadingDirection direction)
        : text(text), style(style), direction(direction), faces(style.font->FacesFor(text.letters)) {}

    std::vector<Line> Run() {
        size_t begin = 0;
        do {
            const size_t end = EndOfParagraph(begin);
            AddParagraph(begin, end);
            begin = end + 1;
        } while (begin <= text.letters.size() && !IsTooLong());
        if (IsTooLong()) {
            lines.pop_back();
            lines.back() = SetShortened(lines.back().begin);
            isShortened = true;
        }
        return std::move(lines);
    }
    bool IsShortened() const { return isShortened; }

private:
    bool IsTooLong() const { return style.maxLines > 0 && lines.size() > static_cast<size_t>(style.maxLines); }

    size_t EndOfParagraph(size_t begin) const {
        const size_t end = text.letters.find(U'\n', begin);
        return end == std::u32string::npos ? text.letters.size() : end;
    }

    void AddParagraph(size_t begin, size_t end) {
        Line whole = SetLine(begin, end);
        if (style.wrapWidth <= 0 || whole.width <= style.wrapWidth) {
            lines.push_back(std::move(whole));
            return;
        }
        const std::u32string_view letters = std::u32string_view(text.letters).substr(begin, end - begin);
        for (const LineRange& range : BreakLines(letters, LetterWidths(whole, end), style.wrapWidth)) {
            lines.push_back(SetLine(begin + range.begin, begin + range.end));
            if (IsTooLong()) break;
        }
    }

    Line SetLine(size_t begin, size_t end) const {
        const std::u32string_view letters = std::u32string_view(text.letters).substr(begin, end - begin);
        Line line{Shape(letters, faces.data() + begin, direction), begin, 0};
        const FontData& font = style.font->Data();
        for (ShapedGlyph& glyph : line.glyphs) {
            glyph.letter += static_cast<uint32_t>(begin);
            glyph.advance *= style.size;
            glyph.x *= style.size;
            glyph.y *= style.size;
            if (style.digits == DigitWidths::Equal) GiveCell(glyph);
            if (style.size < font.smallSize && glyph.face == &style.font->MainFace())
                glyph.advance += font.smallSpacing;
            line.width += glyph.advance;
        }
        return line;
    }

    /// Digits stand in cells of one width, and what stands between them isn't kerned.
    void GiveCell(ShapedGlyph& glyph) const {
        const char32_t letter = text.letters[glyph.letter];
        if (letter > '~') return;
        const float own = glyph.face->Advance(letter) * style.size;
        glyph.advance = letter >= '0' && letter <= '9' ? style.font->WidestDigit() * style.size : own;
        glyph.x += (glyph.advance - own) / 2;
    }

    std::vector<float> LetterWidths(const Line& line, size_t end) const {
        std::vector<float> widths(end - line.begin);
        for (const ShapedGlyph& glyph : line.glyphs) widths[glyph.letter - line.begin] += glyph.advance;
        return widths;
    }

    /// As much of a paragraph's rest as fits into one line before the dots.
    Line SetShortened(size_t begin) {
        size_t end = EndOfParagraph(begin);
        if (style.wrapWidth > 0) end = LastThatFits(begin, end);
        while (true) {
            while (end > begin && text.letters[end - 1] == ' ') --end;
            text.letters.replace(end, std::u32string::npos, Dots);
            faces.resize(end);
            faces.resize(end + Dots.size(), &style.font->MainFace());
            text.letterColors.resize(end);
            text.letterColors.resize(end + Dots.size(), end > begin ? text.letterColors.back() : ColoredText::OwnColor);
            Line line = SetLine(begin, end + Dots.size());
            if (end == begin || style.wrapWidth <= 0 || line.width <= style.wrapWidth) return line;
            --end;  // kerning and joined letters made it a little longer than its parts
        }
    }

    size_t LastThatFits(size_t begin, size_t end) const {
        const std::vector<float> widths = LetterWidths(SetLine(begin, end), end);
        float left = style.wrapWidth - style.font->MainFace().Advance('.') * style.size * 3;
        size_t fitting = begin;
        while (fitting < end && left >= widths[fitting - begin]) left -= widths[fitting++ - begin];
        return fitting;
    }

    ColoredText& text;
    const TextStyle& style;
    const ReadingDirection direction;
    std::vector<const FontFace*> faces;  // one a letter
    std::vector<Line> lines;
    bool isShortened = false;
};

}  // namespace

TextLayout::TextLayout(std::string_view utf8, const TextStyle& style) : style(style) {
    ColoredText text = ColoredText::Parse(utf8);
    const ReadingDirection direction = DirectionOf(text.letters);
    const bool runsToTheLeft = direction == ReadingDirection::RightToLeft;
    Typesetter typesetter(text, style, direction);
    const std::vector<Line> lines = typesetter.Run();
    isShortened = typesetter.IsShortened();

    const FontData& font = style.font->Data();
    const float lineHeight = style.lineHeight > 0 ? style.lineHeight : font.lineHeight * style.size;
    lineCount = static_cast<int>(lines.size());
    size.y = lineHeight * static_cast<float>(lineCount);
    for (const Line& line : lines) size.x = Max(size.x, line.width);

    const float share = ShareBefore();
    float baseline = lineHeight / 2 + font.capitalsCenter * style.size;
    for (const Line& line : lines) {
        float pen = (size.x - line.width) * (runsToTheLeft && share == 0 ? 1 : share);
        for (const ShapedGlyph& glyph : line.glyphs) {
            glyphs.push_back(
                {glyph.face, glyph.index, text.letterColors[glyph.letter], pen + glyph.x, baseline - glyph.y});
            pen += glyph.advance;
        }
        baseline += lineHeight;
    }
    colors = std::move(text.colors);
}

float TextLayout::ShareBefore() const {
    return style.align == TextAlign::Start ? 0 : style.align == TextAlign::Center ? 0.5f : 1;
}

Vec2 TextLayout::PlaceIn(const Rect& box) const {
    const float down = style.verticalAlign == VerticalAlign::Top      ? 0
                       : style.verticalAlign == VerticalAlign::Middle ? 0.5f
                                                                      : 1;
    return {box.x + (box.width - size.x) * ShareBefore(), box.y + (box.height - size.y) * down};
}

}  // namespace engine
