#include "engine/render/scenery/Street.h"

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/render/Models.h"
#include "engine/render/scenery/ModelBuilder.h"

namespace engine {

namespace {

// All in metres.
constexpr float kerbHeight = 0.15f, kerbWidth = 0.3f, lane = 3.4f;
constexpr float houseDepth = 16, narrowest = 13, widest = 23;
constexpr float markWidth = 0.14f, dash = 2.6f, dashInterval = 6;
constexpr float neonShare = 0.35f;  // of the houses
constexpr float zebraLength = 3.2f, zebraStripe = 0.6f, zebraInterval = 1.2f;

/// Builds one street; the numbers that its parts share.
class StreetBuilder {
public:
    StreetBuilder(const Street& street, Models& models) : street(street), models(models), chance(street.seed) {}

    Scenery Build() {
        for (int i = 0; i <= street.blocks; ++i) BuildCrossing(static_cast<float>(i) * street.blockLength);
        for (int i = 0; i < street.blocks; ++i) {
            const float from = static_cast<float>(i) * street.blockLength + street.sideWidth / 2;
            const float to = from + street.blockLength - street.sideWidth;
            BuildRoad(from, to);
            for (const float side : {-1.0f, 1.0f}) BuildBlock(side, from, to);
        }
        return std::move(scenery);
    }

private:
    struct Paints {
        ModelBuilder builder{"ground"};
        unsigned char road, pavement, kerb, seam, white, yellow;
    };
    Paints StartGround() const {
        Paints paints;
        ModelBuilder& builder = paints.builder;
        paints.road = builder.AddPaint('P', street.road);
        paints.pavement = builder.AddPaint('Q', street.pavementColor);
        paints.kerb = builder.AddPaint('A', Lerp(street.pavementColor, Color(), 0.35f));
        paints.seam = builder.AddPaint('K', Lerp(street.pavementColor, Color(0, 0, 0), 0.25f));
        paints.white = builder.AddPaint('W', street.marks);
        paints.yellow = builder.AddPaint('Y', street.middleMarks);
        return paints;
    }

    float Kerb() const { return street.width / 2; }

    void BuildZebra(Paints& paints, Vec3 middle, float roadWidth, bool acrossMain) {
        const int stripes = static_cast<int>(roadWidth / zebraInterval);
        for (int i = 0; i < stripes; ++i) {
            const float offset = (static_cast<float>(i) - static_cast<float>(stripes - 1) / 2) * zebraInterval;
            if (acrossMain) {
                paints.builder.Plate(paints.white, {zebraStripe, zebraLength}, middle + Vec3(offset, 0, 0));
            } else {
                paints.builder.Plate(paints.white, {zebraLength, zebraStripe}, middle + Vec3(0, 0, offset));
            }
        }
    }

    /// Where a side street crosses, with the side street itself.
    void BuildCrossing(float z) {
        Paints paints = StartGround();
        const float reach = Kerb() + street.blockWidth;
        paints.builder.Box(paints.road, {reach * 2, 1, street.sideWidth}, {0, -1, 0}, 0);
        for (const float side : {-1.0f, 1.0f}) {
            BuildZebra(paints, {0, 0, side * (street.sideWidth / 2 + zebraLength / 2 + 0.4f)}, street.width, true);
            const float crossing = side * (Kerb() + zebraLength / 2 + 0.4f);
            BuildZebra(paints, {crossing, 0, 0}, street.sideWidth, false);
            const float start = Kerb() + zebraLength + 1.4f, length = street.blockWidth - zebraLength - 1.4f;
            for (const float line : {-0.16f, 0.16f}) {
                paints.builder.Plate(paints.yellow, {length, markWidth}, {side * (start + length / 2), 0, line});
            }
            paints.builder.Plate(paints.white, {0.4f, street.sideWidth / 2 - 0.4f}, {side * (start + 0.2f), 0, -side * street.sideWidth / 4});
        }
        scenery.Add(paints.builder.Finish(), {0, 0, z}, 0);
        const float x = Kerb() + 0.7f, corner = street.sideWidth / 2 + 0.7f;
        scenery.Add(models.Get("signal"), {x, kerbHeight, z - corner}, 0);
        scenery.Add(models.Get("signal"), {-x, kerbHeight, z + corner}, 180);
    }

    void BuildRoad(float from, float to) {
        Paints paints = StartGround();
        ModelBuilder& builder = paints.builder;
        const float length = to - from, middle = (from + to) / 2;
        builder.Box(paints.road, {street.width, 1, length}, {0, -1, 0}, 0);
        const float marked = length - 2 * (zebraLength + 1.4f);
        for (const float line : {-0.16f, 0.16f}) builder.Plate(paints.yellow, {markWidth, marked}, {line, 0, 0});
        for (const float side : {-1.0f, 1.0f}) {
            for (float z = -marked / 2 + dash; z < marked / 2 - dash; z += dashInterval) {
                builder.Plate(paints.white, {markWidth, dash}, {side * lane, 0, z});
                builder.Plate(paints.white, {Kerb() - 2 * lane, markWidth}, {side * (Kerb() + 2 * lane) / 2, 0, z});
            }
            builder.Plate(paints.white, {Kerb() - 0.4f, 0.4f}, {side * Kerb() / 2, 0, -side * (marked / 2 + 0.2f)});
        }
        scenery.Add(builder.Finish(), {0, 0, middle}, 0);
    }

    /// What lies between the street, two side streets and the next street.
    void BuildBlock(float side, float from, float to) {
        Paints paints = StartGround();
        ModelBuilder& builder = paints.builder;
        const float length = to - from, middle = (from + to) / 2, width = street.blockWidth;
        builder.Box(paints.kerb, {width, 1, length}, {0, kerbHeight - 1.02f, 0}, 0.04f);
        builder.Box(paints.pavement, {width - 2 * kerbWidth, 1, length - 2 * kerbWidth}, {0, kerbHeight - 1, 0}, 0.01f);
        for (float z = -length / 2 + 6; z < length / 2 - 3; z += 6) {
            builder.Plate(paints.seam, {street.pavement - kerbWidth, 0.04f}, {-side * (width / 2 - (street.pavement + kerbWidth) / 2), kerbHeight, z});
        }
        scenery.Add(builder.Finish(), {side * (Kerb() + width / 2), 0, middle}, 0);

        const float front = Kerb() + street.pavement, back = Kerb() + width - street.pavement;
        BuildHouses(side * front, from + street.pavement, to - street.pavement, side > 0 ? 90 : -90);
        BuildHouses(side * back, from + street.pavement, to - street.pavement, side > 0 ? -90 : 90);
        Furnish(side, from, to);
    }

    /// A closed row whose fronts look against `heading`.
    void BuildHouses(float x, float from, float to, float heading) {
        float at = from;
        while (to - at > 1) {
            float width = chance.Range(narrowest, widest);
            if (to - at - width < narrowest) width = to - at > widest * 1.3f ? (to - at) / 2 : to - at;
            House house = Design();
            house.width = width;
            scenery.Add(house.Build(chance), {x, kerbHeight, at + width / 2}, heading);
            at += width;
        }
    }

    House Design() {
        House house;
        house.depth = houseDepth;
        house.storeys = chance.Range(street.lowest, street.highest + 1);
        house.trim = street.trim;
        house.base = street.base;
        house.style = Pick(street.styles, house.style);
        house.wall = Pick(street.walls, house.wall);
        house.sign = Pick(street.signs, house.sign);
        if (chance.Share() < neonShare) house.neon = Pick(street.neons, std::string());
        house.neonColor = Pick(street.neonColors, house.neonColor);
        return house;
    }

    template <class T>
    T Pick(const std::vector<T>& from, const T& otherwise) {
        return from.empty() ? otherwise : from[chance.Range(0, static_cast<int>(from.size()))];
    }

    /// Lamps, with trees between them, and what people need.
    void Furnish(float side, float from, float to) {
        const float x = side * (Kerb() + 0.9f), heading = side > 0 ? 180 : 0;
        const int lamps = static_cast<int>((to - from - 8) / street.lampInterval) + 1;
        const float first = (from + to - static_cast<float>(lamps - 1) * street.lampInterval) / 2;
        for (int i = 0; i < lamps; ++i) {
            const float z = first + static_cast<float>(i) * street.lampInterval;
            scenery.Add(models.Get("lamp"), {x, kerbHeight, z}, heading);
            scenery.Add(models.Get("bin"), {x, kerbHeight, z + 1.6f}, 0);
            if (i == lamps - 1) break;
            for (float step = street.treeInterval; step < street.lampInterval - 1; step += street.treeInterval) {
                scenery.Add(models.Get("tree"), {x, kerbHeight, z + step}, chance.Range(0.0f, 360.0f));
            }
            const char* const extra = chance.Share() < 0.4f ? "busStop" : "bench";
            scenery.Add(models.Get(extra), {x + side * 0.6f, kerbHeight, z + street.lampInterval / 2}, side > 0 ? 90 : -90);
        }
    }

    const Street& street;
    Models& models;
    Random chance;
    Scenery scenery;
};

}  // namespace

Scenery Street::Build(Models& models) const { return StreetBuilder(*this, models).Build(); }

}  // namespace engine
