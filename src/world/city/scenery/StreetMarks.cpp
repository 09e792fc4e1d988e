#include "world/city/scenery/StreetMarks.h"

#include "engine/math/Scalar.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "world/city/scenery/GroundBuilder.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float markWidth = 0.14f, dash = 2.6f, dashInterval = 6, besideMiddle = 0.16f;
constexpr float stripe = 0.6f, stripeInterval = 1.2f, stopLine = 0.4f, halfLane = 1.65f;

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
            builder.Stripe(paint, street.At(start, aside), street.At(end, aside), markWidth);
        }
    }
    void Dashes(unsigned char paint, float aside) {
        for (float at = run.fromLine + dash; at < run.toLine - dash; at += dashInterval) {
            builder.Stripe(paint, street.At(at, aside), street.At(at + dash, aside), markWidth);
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
        for (const float side : {-besideMiddle, besideMiddle}) Line(yellow, run.fromLine, run.toLine, middle + side);
        if (type != StreetType::road && type != StreetType::tunnel) return;
        for (const float side : {-1.0f, 1.0f})
            Line(white, run.fromLine, run.toLine, side * (street.HalfWidth() - 0.5f));
    }

    void AddParking(float side) {
        const float kerb = side * street.HalfWidth(), edge = kerb - side * CityStreet::parkingWidth;
        const std::vector<float> places = ParkingPlaces(run.fromLine, run.toLine);
        for (size_t i = 0; i <= places.size() && !places.empty(); ++i) {
            const float at = places.front() + (static_cast<float>(i) - 0.5f) * CityStreet::parkingLength;
            builder.Stripe(white, street.At(at, edge), street.At(at, kerb), markWidth);
        }
    }

    /// A zebra beside a junction, and the line before it. `way` leads away from the junction.
    void AddCrossing(float edge, float way) {
        const float near = edge + way * StreetNet::zebraGap, far = near + way * StreetNet::zebraDepth;
        const int stripes = static_cast<int>((street.kind.width - 0.4f) / stripeInterval);
        for (int i = 0; i < stripes; ++i) {
            const float aside = (static_cast<float>(i) - static_cast<float>(stripes - 1) / 2) * stripeInterval;
            builder.Stripe(white, street.At(near, aside), street.At(far, aside), stripe);
        }
        float left = 1e9f, right = -1e9f;
        for (const CityStreet::Lane& lane : street.lanes) {
            if (static_cast<float>(lane.way) == way) continue;  // leads away from there
            left = Min(left, lane.aside - halfLane);
            right = Max(right, lane.aside + halfLane);
        }
        const float at = far + way * (StreetNet::stopLineGap - stopLine / 2);
        if (left < right) builder.Stripe(white, street.At(at, left), street.At(at, right), stopLine);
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
    constexpr float overlap = 0.6f;
    const Vec3 layer(0, 0.015f, 0);
    for (size_t i = 0; i + 1 < corners.size(); ++i) {
        const Vec3 ahead = street.Along((corners[i] + corners[i + 1]) / 2) * overlap;
        builder.Stripe(ground, street.At(corners[i]) - ahead, street.At(corners[i + 1]) + ahead, street.kind.width);
    }
    for (float at = piece.from + 8; isRunway && at < piece.to - 12; at += 14) {
        builder.Stripe(white, street.At(at) + layer, street.At(at + 7) + layer, 0.5f);
    }
    return builder.Finish();
}

Model BuildPaving(const StreetPiece& piece, const CityLayout& layout, const StreetLook& look) {
    constexpr float slab = 4, joint = 0.1f, gutter = 0.5f, band = 0.6f, besideBand = 1.2f;
    constexpr float widestPavement = 5, layer = 0.005f;
    const CityStreet& street = *piece.street;
    const Color ground = FootwayColor(look);
    ModelBuilder builder("paving");
    const unsigned char dark = builder.AddPaint('D', Lerp(ground, Color(0, 0, 0), 0.14f)),
                        light = builder.AddPaint('L', Lerp(ground, Color(1, 1, 1), 0.25f));
    const bool isWalk = street.record.kind == StreetType::walk;
    const Vec3 up(0, CityStreet::kerbHeight, 0), higher = up + Vec3(0, layer, 0);
    const float half = street.HalfWidth();
    for (float at = piece.from; at + slab < piece.to; at += slab) {
        if (Min(layout.DistanceToRoad(street.At(at)), layout.DistanceToRoad(street.At(at + slab))) < widestPavement)
            continue;
        builder.Stripe(dark, street.At(at, -half) + up, street.At(at, half) + up, joint);
        const auto along = [&](unsigned char paint, float aside, float width) {
            builder.Stripe(paint, street.At(at, aside) + higher, street.At(at + slab, aside) + higher, width);
        };
        if (!isWalk) along(dark, 0, gutter);
        for (const float side : {-1.0f, 1.0f}) {
            if (isWalk) along(light, side * (half - besideBand), band);
        }
    }
    return builder.Finish();
}

Model BuildMarks(const StreetRun& run) { return MarksBuilder(run).Build(); }

}  // namespace Vontra::Zan::Mission::City
