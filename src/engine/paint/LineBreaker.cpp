#include "engine/paint/LineBreaker.h"

namespace engine {

namespace {

constexpr float Tolerance = 0.001f;  // a text fits into a box of its own measured size

bool IsSpace(char32_t c) { return c == ' ' || c == '\t' || c == 0x200B || c == 0x3000; }

/// Written without spaces: a line may end between any two of them.
bool IsIdeograph(char32_t c) {
    return (c >= 0x2E80 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0) ||
           (c >= 0x20000 && c < 0x40000);
}
bool EndsWhatItFollows(char32_t c) {
    return std::u32string_view(
               U"!%),.:;?]}—…、。々〉》」』】〕！％），．：；？］｝ーぁぃぅぇぉっゃゅょァィゥェォッャュョ")
               .find(c) != std::u32string_view::npos;
}
bool BeginsWhatFollows(char32_t c) {
    return std::u32string_view(U"([{〈《「『【〔（［｛").find(c) != std::u32string_view::npos;
}

bool IsMark(char32_t c) {
    return (c >= 0x300 && c < 0x370) || (c >= 0x200C && c < 0x2010) || (c >= 0x981 && c < 0x984) ||
           (c >= 0x9BC && c < 0x9CE) || (c >= 0x64B && c < 0x660) || (c >= 0xFE00 && c < 0xFE10);
}

bool MayBreakBetween(char32_t left, char32_t right) {
    if (IsSpace(right)) return false;
    if (IsSpace(left)) return true;
    if (left == '-' || left == 0x2013 || left == 0x2014) return right > '9';
    return (IsIdeograph(left) || IsIdeograph(right)) && !EndsWhatItFollows(right) && !BeginsWhatFollows(left);
}

}  // namespace

std::vector<LineRange> BreakLines(std::u32string_view text, const std::vector<float>& letterWidths, float width) {
    std::vector<LineRange> lines;
    const auto add = [&](size_t begin, size_t end) {
        while (end > begin && IsSpace(text[end - 1])) --end;
        lines.push_back({begin, end});
    };
    size_t begin = 0, lastBreak = 0;
    float used = 0, usedAtBreak = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (i > begin && MayBreakBetween(text[i - 1], text[i])) {
            lastBreak = i;
            usedAtBreak = used;
        }
        used += letterWidths[i];
        if (used <= width + Tolerance || i == begin || IsSpace(text[i])) continue;
        if (lastBreak <= begin) {
            if (IsMark(text[i]) || letterWidths[i] == 0) continue;  // part of the letter before it
            lastBreak = i;
            usedAtBreak = used - letterWidths[i];
        }
        add(begin, lastBreak);
        begin = lastBreak;
        used -= usedAtBreak;
    }
    const bool isAlone = !lines.empty() && text.size() - begin == 1 && IsIdeograph(text[begin]);
    if (isAlone && begin - lines.back().begin > 2 && MayBreakBetween(text[begin - 2], text[begin - 1])) {
        lines.back().end = --begin;
    }
    add(begin, text.size());
    return lines;
}

}  // namespace engine
