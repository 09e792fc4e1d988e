#include "engine/render/scenery/Letters.h"

namespace engine {

namespace {

constexpr int rows = 5;

/// A letter's rows from the top, all as long as the first.
constexpr std::string_view letters[26] = {
    " ## #  ######  ##  #",      "### #  #### #  #### ",      " ####   #   #    ###",      "### #  ##  ##  #### ",
    "#####   ### #   ####",      "#####   ### #   #   ",      " ####   # ###  # ###",      "#  ##  ######  ##  #",
    "### #  #  # ###",           "   #   #   ##  # ## ",      "#  ## # ##  # # #  #",      "#   #   #   #   ####",
    "#   ### ### # ##   ##   #", "#  ### ## ###  ##  #",      " ## #  ##  ##  # ## ",      "### #  #### #   #   ",
    " ## #  ##  ## ## ###",      "### #  #### # # #  #",      " ####    ##    #### ",      "### #  #  #  # ",
    "#  ##  ##  ##  # ## ",      "#   ##   ##   # # #   #  ", "#   ##   ## # ### ###   #", "#  ##  # ## #  ##  #",
    "#   # # #   #    #    #  ", "####   # ## #   ####",
};

int ColumnsOf(char letter) {
    constexpr int blank = 2;
    return letter >= 'A' && letter <= 'Z' ? static_cast<int>(letters[letter - 'A'].size()) / rows : blank;
}

}  // namespace

float LettersWidth(std::string_view text, float height) {
    int columns = -1;
    for (const char letter : text) columns += ColumnsOf(letter) + 1;
    return static_cast<float>(columns) * height / rows;
}

void AddLetters(ModelBuilder& builder, std::string_view text, unsigned char paint, float height, const Matrix& from) {
    const float pixel = height / rows;
    int left = 0;
    for (const char letter : text) {
        const int columns = ColumnsOf(letter);
        for (int row = 0; row < rows && letter >= 'A' && letter <= 'Z'; ++row) {
            const std::string_view line = letters[letter - 'A'].substr(row * columns, columns);
            for (int start = 0; start < columns; ++start) {  // neighbours become one box
                int end = start;
                while (end < columns && line[end] == '#') ++end;
                if (end == start) continue;
                const float width = static_cast<float>(end - start),
                            middle = static_cast<float>(left + start) + width / 2;
                Part& part = builder.Box(paint, {width * pixel, pixel, pixel * 0.6f}, {}, 0.02f);
                part.place =
                    from * Matrix::From({middle * pixel, (static_cast<float>(rows - row) - 0.5f) * pixel, 0}, {});
                start = end;
            }
        }
        left += columns + 1;
    }
}

}  // namespace engine
