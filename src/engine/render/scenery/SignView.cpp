#include "engine/render/scenery/Letters.h"
#include "engine/render/scenery/SceneryView.h"

namespace engine {

/// Capitals made of boxes, on a board. They stand on their object's place, in its middle, and are read looking along z.
class SignView final : public SceneryView {
    COMPONENT()

    std::string FIELD(text);
    float FIELD(height, 1, "m");  ///< of the letters
    Color FIELD(color);
    float FIELD(glow);                      ///< of the letters
    Color FIELD(shade, Color(0, 0, 0, 0));  ///< of a second text behind the first; none: no such text
    Color FIELD(board, Color::Hex(0x2a2f38));
    float FIELD(margin, 0.4f, "m");  ///< from the letters to the board's edge

    Scenery Build(Models&) const override {
        ModelBuilder builder("sign");
        const auto letters = builder.AddPaint('P', color, glow), back = builder.AddPaint('Q', board);
        const float width = LettersWidth(text, height), thickness = height * 0.12f;
        const Vec3 corner(-width / 2, margin, -thickness / 2);
        builder.Box(back, {width + 2 * margin, height + 2 * margin, 0.2f}, {0, 0, 0.1f}, 0.05f);
        if (shade.a > 0) {
            const Vec3 aside = Vec3(0.1f, -0.1f, 0) * height;
            AddLetters(builder, text, builder.AddPaint('A', shade), height, Matrix::From(corner + aside, {}));
        }
        AddLetters(builder, text, letters, height, Matrix::From(corner - Vec3(0, 0, shade.a > 0 ? thickness : 0), {}));
        Scenery scenery;
        scenery.Add(builder.Finish(), {}, 0);
        return scenery;
    }
};

}  // namespace engine
