#include "world/city/scenery/Slope.h"

#include "engine/math/Scalar.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "world/city/scenery/GroundBuilder.h"

namespace Vontra::Zan::Mission::City {

namespace {

/// A street that leads up or down.
class SlopeBuilder {
public:
    SlopeBuilder(const StreetPiece& piece, const StreetLook& look)
        : piece(piece),
          street(*piece.street),
          along(street.Along((piece.from + piece.to) / 2)),
          bottom(Min(0, Min(piece.start, piece.end)) - Foundation),
          road(builder.AddPaint('P', street.IsOnFoot() ? FootwayColor(look) : look.road)),
          pavement(builder.AddPaint('Q', look.pavementColor)),
          shoulder(builder.AddPaint('A', ShoulderColor(look))),
          rock(builder.AddPaint('T', Color::Hex(0xc47a4e))) {}

    Model Build() {
        const Vec3 joint = along * Overlap;
        Add(street.At(piece.from) - joint, street.At(piece.to) + joint);
        FillBend(piece.from, -1);
        FillBend(piece.to, 1);
        if (street.record.kind == StreetType::steps) AddEdges();
        return builder.Finish();
    }

private:
    static constexpr float Foundation = 1, Overlap = 0.05f;  // m, below the ground and with the street's next piece

    void Add(Vec3 from, Vec3 to) {
        const float width = street.kind.width, beside = street.kind.pavement;
        builder.Ramp(road, from, to, width, bottom);
        if (beside == 0) return;
        const Vec3 raised(0, street.HasKerb() ? CityStreet::KerbHeight : 0, 0), layer(0, 0.01f, 0);
        for (const float side : {-1.0f, 1.0f}) {
            const Vec3 aside = RightOf(along) * (side * (width + beside) / 2) + raised;
            builder.Ramp(street.HasKerb() ? pavement : rock, from + aside, to + aside, beside, bottom);
            if (!street.HasKerb()) builder.Stripe(shoulder, from + aside + layer, to + aside + layer, beside);
        }
    }
    /// Of its steps, which are too low to be felt.
    void AddEdges() {
        constexpr float Interval = 0.9f, Edge = 0.12f;  // m
        const unsigned char light = builder.AddPaint('L', Color::Hex(0xf3ecdc));
        const Vec3 aside = RightOf(along) * (street.kind.width / 2), layer(0, 0.01f, 0);
        for (float at = piece.from; at < piece.to; at += Interval)
            builder.Stripe(light, street.At(at) - aside + layer, street.At(at) + aside + layer, Edge);
    }
    /// The next piece begins at an angle: between the two a wedge would stay open.
    void FillBend(float at, float way) {
        constexpr float Length = 0.6f, Below = 0.02f;  // m
        if (Dot(street.Along(at + way * Length), along) > 0.9999f) return;
        const Vec3 inner = street.At(at) - Vec3(0, Below, 0);
        Vec3 outer = inner + along * (way * Length);
        outer.y = street.At(at + way * Length).y - Below;
        way > 0 ? Add(inner, outer) : Add(outer, inner);
    }

    const StreetPiece& piece;
    const CityStreet& street;
    const Vec3 along;
    const float bottom;  // m
    ModelBuilder builder{"slope", "Ground"};
    const unsigned char road, pavement, shoulder, rock;
};

}  // namespace

Model BuildSlope(const StreetPiece& piece, const StreetLook& look) { return SlopeBuilder(piece, look).Build(); }

}  // namespace Vontra::Zan::Mission::City
