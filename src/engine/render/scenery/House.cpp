#include "engine/render/scenery/House.h"

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/render/scenery/Letters.h"
#include "engine/render/scenery/ModelBuilder.h"

namespace engine {

namespace {

// All in metres.
constexpr float ShopHeight = 4.2f, StoreyHeight = 3.2f, PlinthHeight = 0.5f, ShopBay = 3.3f;
constexpr int TowerFrom = 10;     // storeys; higher houses step back at the top
constexpr float SetBack = 0.76f;  // share of their width
constexpr float LedgeHeight = 0.34f, WallBelowLedge = 0.1f;

/// The paints of a house and its measures, while it is put together.
struct Site {
    const House& house;
    Random& chance;
    ModelBuilder builder{"house"};
    unsigned char wall = builder.AddPaint('P', house.wall), trim = builder.AddPaint('A', house.trim);
    unsigned char base = builder.AddPaint('Q', house.base), sign = builder.AddPaint('T', house.sign);
    unsigned char roof = builder.AddPaint('M', Color::Hex(0x8b8a8c)),
                  dark = builder.AddPaint('K', Color::Hex(0x2a2f38));
    unsigned char white = builder.AddPaint('L', Color::Hex(0xfff3cf), 1.2f),
                  wood = builder.AddPaint('O', Color::Hex(0xa8744a));
    unsigned char red = builder.AddPaint('R', Color::Hex(0xe0342a), 1.2f);
    Vec3 middle{0, 0, house.depth / 2};
    int upper = house.storeys >= TowerFrom ? RoundToInt(static_cast<float>(house.storeys) * 0.3f)
                                           : 0;  ///< storeys that step back

    bool Happens(float share) { return chance.Share() < share; }
    void Slab(unsigned char paint, float wider, float height, float y) {
        builder.Box(paint, {house.width + wider, height, house.depth + wider}, middle + Vec3(0, y, 0));
    }
    /// Walls with windows, and on them a ledge that is as high as the solid on which he stands.
    void Floors(Vec3 size, float y) {
        const Vec3 visible = size - Vec3(0, WallBelowLedge, 0), ledge(size.x + 0.5f, LedgeHeight, size.z + 0.5f);
        builder.Wall(wall, visible, middle + Vec3(0, y, 0), {house.style.bay, StoreyHeight}, house.style.glass);
        builder.Box(trim, ledge, middle + Vec3(0, y + size.y - LedgeHeight, 0));
    }
};

void BuildShop(Site& site) {
    const House& house = site.house;
    ModelBuilder& builder = site.builder;
    site.Slab(site.base, 0.16f, PlinthHeight, 0);
    builder.Wall(site.base, {house.width, ShopHeight, house.depth}, site.middle, {ShopBay, ShopHeight}, {0.8f, 0.66f});
    builder.Box(site.sign, {house.width - 0.1f, 0.62f, 0.3f}, {0, 3.25f, -0.12f});
    site.Slab(site.trim, 0.4f, 0.3f, ShopHeight - 0.3f);

    const int bays = RoundToInt(house.width / ShopBay);
    const float bay = house.width / static_cast<float>(bays);
    const int door = site.chance.Range(0, bays);
    for (int i = 0; i < bays; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) * bay - house.width / 2;
        if (i == door) {
            builder.Box(site.trim, {1.55f, 2.6f, 0.2f}, {x, 0, -0.1f});
            builder.Box(site.dark, {1.15f, 2.3f, 0.1f}, {x, 0, -0.19f});
        } else if (site.Happens(0.7f)) {
            Part& awning = builder.Box(site.sign, {bay * 0.92f, 0.5f, 1.3f}, {x, 2.75f, -0.7f});
            awning.top = {1, 0.1f};
            awning.shift = {0, 0.58f};
        }
    }
    const int letters = site.chance.Range(3, 6);
    const float start = site.chance.Range(-0.3f, 0.1f) * house.width;
    for (int i = 0; i < letters; ++i) {
        builder.Box(site.white, {0.5f, 0.28f, 0.06f}, {start + static_cast<float>(i) * 0.85f, 3.42f, -0.29f});
    }
}

/// Towards the yard there is no shop: a wall with small windows and a door.
void BuildBack(Site& site) {
    constexpr float Thickness = 0.12f;
    const House& house = site.house;
    const float height = ShopHeight - 0.3f - PlinthHeight, back = house.depth + Thickness;
    site.builder.Wall(site.wall, {house.width - 0.2f, height, Thickness},
                      {0, PlinthHeight, house.depth + Thickness / 2}, {ShopBay, height}, {0.36f, 0.34f});
    const float door = -house.width / 4;
    site.builder.Box(site.trim, {1.4f, 2.4f, 0.12f}, {door, 0, back});
    site.builder.Box(site.dark, {1.05f, 2.2f, 0.08f}, {door, 0, back + 0.06f});
    site.builder.Box(site.sign, {1.8f, 0.1f, 0.8f}, {door, 2.6f, back + 0.3f});
}

/// A dark board at the side of the front that is seen from the crossing, with shining letters on both sides.
void BuildNeon(Site& site) {
    const House& house = site.house;
    const auto paint = site.builder.AddPaint('N', house.neonColor, 1.4f);
    constexpr float Height = 0.66f, Margin = 0.2f;
    const float width = LettersWidth(house.neon, Height);
    const Vec3 middle(-house.width / 2 + 1, 5.1f, -width / 2 - Margin - 0.5f);
    site.builder.Box(site.dark, {0.22f, Height + 2 * Margin, width + 2 * Margin}, middle, 0.05f);
    for (const float side : {-1.0f, 1.0f}) {
        const Matrix turned =
            Matrix::From(middle + Vec3(side * 0.14f, Margin, -side * width / 2), Quat::Euler(0, -side * 90, 0));
        AddLetters(site.builder, house.neon, paint, Height, turned);
    }
    const Color dim = Lerp(Color(0, 0, 0), house.neonColor, 0.5f);
    site.builder.AddLight({middle + Vec3(0, Height / 2, 0), 0, dim, {7, 7}, 0, width * 0.9f});
}

void BuildBalconies(Site& site) {
    const House& house = site.house;
    const int bays = Max(1, RoundToInt(house.width / house.style.bay));
    const float bay = house.width / static_cast<float>(bays);
    for (int i = 1; i < bays; i += 2) {
        const float x = (static_cast<float>(i) + 0.5f) * bay - house.width / 2;
        for (int storey = 0; storey < house.storeys - site.upper; ++storey) {
            const float y = ShopHeight + StoreyHeight * static_cast<float>(storey) + 0.35f;
            site.builder.Box(site.trim, {bay * 0.95f, 0.14f, 1.1f}, {x, y, -0.5f});
            site.builder.Box(site.sign, {bay * 0.95f, 0.75f, 0.08f}, {x, y + 0.14f, -1.0f});
        }
    }
}

/// Landings with rails before one row of windows, and a steep stair from each to the next.
void BuildFireEscape(Site& site) {
    constexpr float Width = 3, Depth = 1.1f, Rail = 0.9f, Rod = 0.05f;
    constexpr float StairLength = 3.9f, StairSlope = 55;
    ModelBuilder& builder = site.builder;
    const float x = site.chance.Range(-0.3f, 0.3f) * site.house.width;
    for (int storey = 0; storey < site.house.storeys; ++storey) {
        const Vec3 landing(x, ShopHeight + StoreyHeight * static_cast<float>(storey) + 0.1f, -Depth / 2);
        builder.Box(site.dark, {Width, 0.08f, Depth}, landing, 0.01f);
        const Vec3 edge = landing - Vec3(0, 0, Depth / 2);
        for (const float y : {Rail / 2, Rail}) builder.Box(site.dark, {Width, Rod, Rod}, edge + Vec3(0, y, 0), 0);
        for (const float side : {-0.5f, 0.0f, 0.5f}) {
            builder.Box(site.dark, {Rod, Rail, Rod}, edge + Vec3(side * Width, 0, 0), 0);
        }
        if (storey == site.house.storeys - 1) break;
        Part& stair = builder.Box(site.dark, {StairLength, 0.12f, 0.5f}, {}, 0.01f);
        const Quat slope = Quat::Euler(0, 0, storey % 2 ? StairSlope : -StairSlope);
        stair.place = Matrix::From(landing + Vec3(0, StoreyHeight / 2, 0.1f), slope);
    }
}

void BuildCoolers(Site& site) {
    const House& house = site.house;
    const int bays = Max(1, RoundToInt(house.width / house.style.bay));
    const float bay = house.width / static_cast<float>(bays);
    for (int storey = 0; storey < house.storeys - site.upper; ++storey) {
        for (int i = 0; i < bays; ++i) {
            if (!site.Happens(house.style.coolers)) continue;
            const float x = (static_cast<float>(i) + 0.5f) * bay - house.width / 2;
            site.builder.Box(site.roof, {0.8f, 0.5f, 0.4f},
                             {x, ShopHeight + StoreyHeight * static_cast<float>(storey) + 0.3f, -0.2f});
        }
    }
}

void BuildRoof(Site& site, float width, float depth, float y) {
    ModelBuilder& builder = site.builder;
    const auto place = [&] {
        const float x = site.chance.Range(-0.32f, 0.32f), z = site.chance.Range(-0.3f, 0.3f);
        return Vec3(x * width, y, site.middle.z + z * depth);
    };
    const auto addSolid = [&](unsigned char paint, Vec3 size, Vec3 at) -> Part& {
        builder.Solid(size, at);
        return builder.Box(paint, size, at);
    };
    builder.Box(site.roof, {width - 0.5f, 0.06f, depth - 0.5f}, {0, y - 0.04f, site.middle.z});
    addSolid(site.wall, {3.4f, 2.6f, 4.2f}, place());
    for (int i = site.chance.Range(2, 4); i > 0; --i) {
        const Vec3 at = place();
        addSolid(site.roof, {1.5f, 1.0f, 1.3f}, at).rounding = 0.05f;
        builder.Cylinder(site.dark, {0.9f, 0.06f, 0.9f}, at + Vec3(0, 1, 0));
    }
    if (site.house.storeys < TowerFrom && site.Happens(0.5f)) {
        const Vec3 at = place();
        addSolid(site.dark, {2.0f, 1.4f, 2.0f}, at).top = {0.9f, 0.9f};
        builder.Solid({2.6f, 2.8f, 2.6f}, at + Vec3(0, 1.4f, 0));
        builder.SolidPeak({2.8f, 1.0f, 2.8f}, at + Vec3(0, 4.2f, 0), 0.1f);
        builder.Cylinder(site.wood, {2.9f, 2.8f, 2.9f}, at + Vec3(0, 1.4f, 0));
        builder.Cylinder(site.dark, {3.2f, 1.0f, 3.2f}, at + Vec3(0, 4.2f, 0)).top = {0.1f, 0.1f};
    }
    if (site.house.storeys >= TowerFrom) {
        const Vec3 at = place();
        builder.Cylinder(site.dark, {0.4f, 9, 0.4f}, at).top = {0.5f, 0.5f};
        builder.Box(site.red, {0.35f, 0.35f, 0.35f}, at + Vec3(0, 9, 0), 0.1f);
    }
}

/// The walls above the shop; of a tower the highest floors step back.
void BuildFloors(Site& site) {
    const House& house = site.house;
    const float upper = StoreyHeight * static_cast<float>(site.upper), ledge = house.Height() - upper;
    site.Floors({house.width, ledge - ShopHeight, house.depth}, ShopHeight);
    site.builder.Solid({house.width, ledge, house.depth}, site.middle);
    if (site.upper == 0) return;
    const Vec3 size(house.width * SetBack, upper, house.depth * SetBack);
    site.Floors(size, ledge);
    site.builder.Solid(size, site.middle + Vec3(0, ledge, 0));
}

}  // namespace

float House::Height() const { return ShopHeight + StoreyHeight * static_cast<float>(storeys); }

Model House::Build(Random& chance) const {
    Site site{*this, chance};
    BuildShop(site);
    BuildBack(site);
    if (!neon.empty()) BuildNeon(site);
    if (style.balconies) BuildBalconies(site);
    if (style.fireEscapes) BuildFireEscape(site);
    if (style.coolers > 0) BuildCoolers(site);

    BuildFloors(site);
    const float share = site.upper > 0 ? SetBack : 1;
    BuildRoof(site, width * share, depth * share, Height());
    site.builder.SetContact(0.42f, 1.5f);
    return site.builder.Finish();
}

Model House::BuildPlain() const {
    Random chance;
    Site site{*this, chance};
    site.builder.Wall(site.base, {width, ShopHeight, depth}, site.middle, {ShopBay, ShopHeight}, {0.8f, 0.66f});
    BuildFloors(site);
    return site.builder.Finish();
}

}  // namespace engine
