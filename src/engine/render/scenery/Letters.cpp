#include "engine/render/scenery/Letters.h"

#include <cstdint>

namespace engine {

namespace {

constexpr int rows = 5, columns = 4;

/// Five rows of four pixels from the top, a hexadecimal digit each.
constexpr uint32_t letters[26] = {
    0x69f99, 0xe9e9e, 0x78887, 0xe999e, 0xf8e8f, 0xf8e88, 0x78b97, 0x99f99, 0xf666f, 0x11196, 0x9aca9, 0x8888f, 0x9ff99,
    0x9dfb9, 0x69996, 0xe9e88, 0x699b7, 0xe9ea9, 0x7861e, 0xf4444, 0x99996, 0x99966, 0x99ff9, 0x99699, 0x99711, 0xf168f,
};

}  // namespace

float LettersWidth(std::string_view text, float height) {
    return (static_cast<float>(text.size()) * (columns + 1) - 1) * height / rows;
}

void AddLetters(ModelBuilder& builder, std::string_view text, unsigned char paint, float height, const Matrix& from) {
    const float pixel = height / rows;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] < 'A' || text[i] > 'Z') continue;
        for (int row = 0; row < rows; ++row) {
            const uint32_t line = letters[text[i] - 'A'] >> (rows - 1 - row) * columns & 15;
            for (int start = 0; start < columns; ++start) {  // neighbours become one box
                int end = start;
                while (end < columns && line >> (columns - 1 - end) & 1) ++end;
                if (end == start) continue;
                const float left = static_cast<float>(i) * (columns + 1) + static_cast<float>(start), width = static_cast<float>(end - start);
                Part& part = builder.Box(paint, {width * pixel, pixel, pixel * 0.6f}, {}, 0.02f);
                part.place = from * Matrix::From({(left + width / 2) * pixel, (static_cast<float>(rows - row) - 0.5f) * pixel, 0}, {});
                start = end;
            }
        }
    }
}

}  // namespace engine
