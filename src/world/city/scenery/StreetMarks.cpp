#include "world/city/scenery/StreetMarks.h"

#include "engine/math/Scalar.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "world/city/scenery/GroundBuilder.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float MarkWidth = 0.14f, Dash = 2.6f, DashInterval = 6, BesideMiddle = 0.16f;
constexpr float Stripe = 0.6f, StripeInterval = 1.2f, StopLine = 0.4f, HalfLane = 1.65f;

class MarksBuilder {
public:
    explicit MarksBuilder(const StreetRun& run) : run(run), street(*run.street) {
        const StreetLook& look = *run.quarter->look;
        white = builder.AddPaint('W', look.marks);
        yellow = builder.AddPaint('Y', look.middleMarks);
    }

    Model Build() {
        if (run.toLine > run.fromLine) {
            AddLanes();
            for (const int side : {1, -1}) {
                if (street.HasParking(side)) AddParking(static_cast<float>(side));
            }
        }
        if (run.start->HasZebraOver(street)) AddCrossing(run.from, 1);
        if (run.end->HasZebraOver(street)) AddCrossing(run.to, -1);
        return builder.Finish();
    }

private:
    void Line(unsigned char paint, float from, float to, float aside) {
        const std::vector<float> corners = street.Corners(from, to);
        for (size_t i = 0; i + 1 < corners.size(); ++i) {
            const float start = corners[i] + 0.001f, end = corners[i + 1] - 0.001f;
            builder.Stripe(paint, street.At(start, aside), street.At(end, aside), MarkWidth);
        }
    }
    void Dashes(unsigned char paint, float aside) {
        for (float at = run.fromLine + Dash; at < run.toLine - Dash; at += DashInterval) {
            builder.Stripe(paint, street.At(at, aside), street.At(at + Dash, aside), MarkWidth);
        }
    }

    void AddLanes() {
        for (size_t i = 0; i + 1 < street.lanes.size(); ++i) {
            const CityStreet::Lane &lane = street.lanes[i], &next = street.lanes[i + 1];
            if (lane.way == next.way) Dashes(white, (lane.aside + next.aside) / 2);
        }
        const StreetType type = street.record.kind;
        if (street.record.oneWay || type == StreetType::avenue || type == StreetType::quay) return;
        float middle = 0;
        for (const CityStreet::Lane& lane : street.lanes)
            middle += lane.aside / static_cast<float>(street.lanes.size());
        if (type == StreetType::lane) return Dashes(white, middle);
        for (const float side : {-BesideMiddle, BesideMiddle}) Line(yellow, run.fromLine, run.toLine, middle + side);
        if (type != StreetType::road && type != StreetType::tunnel) return;
        for (const float side : {-1.0f, 1.0f})
            Line(white, run.fromLine, run.toLine, side * (street.HalfWidth() - 0.5f));
    }

    void AddParking(float side) {
        const float kerb = side * street.HalfWidth(), edge = kerb - side * CityStreet::ParkingWidth;
        const std::vector<float> places = ParkingPlaces(run.fromLine, run.toLine);
        for (size_t i = 0; i <= places.size() && !places.empty(); ++i) {
            const float at = places.front() + (static_cast<float>(i) - 0.5f) * CityStreet::ParkingLength;
            builder.Stripe(white, street.At(at, edge), street.At(at, kerb), MarkWidth);
        }
    }

    /// A zebra beside a junction, and the line before it. `way` leads away from the junction.
    void AddCrossing(float edge, float way) {
        const float near = edge + way * StreetNet::ZebraGap, far = near + way * StreetNet::ZebraDepth;
        const int stripes = static_cast<int>((street.kind.width - 0.4f) / StripeInterval);
        for (int i = 0; i < stripes; ++i) {
            const float aside = (static_cast<float>(i) - static_cast<float>(stripes - 1) / 2) * StripeInterval;
            builder.Stripe(white, street.At(near, aside), street.At(far, aside), Stripe);
        }
        float left = 1e9f, right = -1e9f;
        for (const CityStreet::Lane& lane : street.lanes) {
            if (static_cast<float>(lane.way) == way) continue;  // leads away from there
            left = Min(left, lane.aside - HalfLane);
            right = Max(right, lane.aside + HalfLane);
        }
        const float at = far + way * (StreetNet::StopLineGap - StopLine / 2);
        if (left < right) builder.Stripe(white, street.At(at, left), street.At(at, right), StopLine);
    }

    const StreetRun& run;
    const CityStreet& street;
    ModelBuilder builder{"marks"};
    unsigned char white, yellow;
};

}  // namespace

Model BuildTrack(const StreetPiece& piece, float from, const StreetLook& look) {
    ModelBuilder builder("track");
    const CityStreet& street = *piece.street;
    const bool isRunway = street.record.kind == StreetType::runway;
    const unsigned char ground =
        builder.AddPaint('P', isRunway ? look.road : Lerp(look.ground, Color::Hex(0x8a6a48), 0.35f));
    const unsigned char white = builder.AddPaint('W', look.marks);
    const std::vector<float> corners = street.Corners(from, piece.to);
    constexpr float Overlap = 0.6f;
    const Vec3 layer(0, 0.015f, 0);
    for (size_t i = 0; i + 1 < corners.size(); ++i) {
        const Vec3 ahead = street.Along((corners[i] + corners[i + 1]) / 2) * Overlap;
        builder.Stripe(ground, street.At(corners[i]) - ahead, street.At(corners[i + 1]) + ahead, street.kind.width);
    }
    for (float at = piece.from + 8; isRunway && at < piece.to - 12; at += 14) {
        builder.Stripe(white, street.At(at) + layer, street.At(at + 7) + layer, 0.5f);
    }
    return builder.Finish();
}

Model BuildPaving(const StreetPiece& piece, const CityLayout& layout, const StreetLook& look) {
    constexpr float Slab = 4, Joint = 0.1f, Gutter = 0.5f, Band = 0.6f, BesideBand = 1.2f;
    constexpr float WidestPavement = 5, Layer = 0.005f;
    const CityStreet& street = *piece.street;
    const Color ground = FootwayColor(look);
    ModelBuilder builder("paving");
    const unsigned char dark = builder.AddPaint('D', Lerp(ground, Color(0, 0, 0), 0.14f)),
                        light = builder.AddPaint('L', Lerp(ground, Color(1, 1, 1), 0.25f));
    const bool isWalk = street.record.kind == StreetType::walk;
    const Vec3 up(0, CityStreet::KerbHeight, 0), higher = up + Vec3(0, Layer, 0);
    const float half = street.HalfWidth();
    for (float at = piece.from; at + Slab < piece.to; at += Slab) {
        if (Min(layout.DistanceToRoad(street.At(at)), layout.DistanceToRoad(street.At(at + Slab))) < WidestPavement)
            continue;
        builder.Stripe(dark, street.At(at, -half) + up, street.At(at, half) + up, Joint);
        const auto along = [&](unsigned char paint, float aside, float width) {
            builder.Stripe(paint, street.At(at, aside) + higher, street.At(at + Slab, aside) + higher, width);
        };
        if (!isWalk) along(dark, 0, Gutter);
        for (const float side : {-1.0f, 1.0f}) {
            if (isWalk) along(light, side * (half - BesideBand), Band);
        }
    }
    return builder.Finish();
}

Model BuildMarks(const StreetRun& run) { return MarksBuilder(run).Build(); }

}  // namespace Vontra::Zan::Mission::City
