#include "engine/render/scenery/Letters.h"

namespace engine {

namespace {

constexpr int Rows = 5;

/// A letter's rows from the top, all as long as the first.
constexpr std::string_view Letters[26] = {
    " ## #  ######  ##  #",      "### #  #### #  #### ",      " ####   #   #    ###",      "### #  ##  ##  #### ",
    "#####   ### #   ####",      "#####   ### #   #   ",      " ####   # ###  # ###",      "#  ##  ######  ##  #",
    "### #  #  # ###",           "   #   #   ##  # ## ",      "#  ## # ##  # # #  #",      "#   #   #   #   ####",
    "#   ### ### # ##   ##   #", "#  ### ## ###  ##  #",      " ## #  ##  ##  # ## ",      "### #  #### #   #   ",
    " ## #  ##  ## ## ###",      "### #  #### # # #  #",      " ####    ##    #### ",      "### #  #  #  # ",
    "#  ##  ##  ##  # ## ",      "#   ##   ##   # # #   #  ", "#   ##   ## # ### ###   #", "#  ##  # ## #  ##  #",
    "#   # # #   #    #    #  ", "####   # ## #   ####",
};

int ColumnsOf(char letter) {
    constexpr int Blank = 2;
    return letter >= 'A' && letter <= 'Z' ? static_cast<int>(Letters[letter - 'A'].size()) / Rows : Blank;
}

}  // namespace

float LettersWidth(std::string_view text, float height) {
    int columns = -1;
    for (const char letter : text) columns += ColumnsOf(letter) + 1;
    return static_cast<float>(columns) * height / Rows;
}

void AddLetters(ModelBuilder& builder, std::string_view text, unsigned char paint, float height, const Matrix& from) {
    const float pixel = height / Rows;
    int left = 0;
    for (const char letter : text) {
        const int columns = ColumnsOf(letter);
        for (int row = 0; row < Rows && letter >= 'A' && letter <= 'Z'; ++row) {
            const std::string_view line = Letters[letter - 'A'].substr(row * columns, columns);
            for (int start = 0; start < columns; ++start) {  // neighbours become one box
                int end = start;
                while (end < columns && line[end] == '#') ++end;
                if (end == start) continue;
                const float width = static_cast<float>(end - start),
                            middle = static_cast<float>(left + start) + width / 2;
                Part& part = builder.Box(paint, {width * pixel, pixel, pixel * 0.6f}, {}, 0.02f);
                part.place =
                    from * Matrix::From({middle * pixel, (static_cast<float>(Rows - row) - 0.5f) * pixel, 0}, {});
                start = end;
            }
        }
        left += columns + 1;
    }
}

}  // namespace engine
