#include <algorithm>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/paint/StampSet.h"
#include "engine/paint/TextLayout.h"
#include "engine/paint/TextPicture.h"
#include "engine/render/MeshView.h"
#include "engine/render/Texture.h"
#include "engine/ui/Widgets.h"
#include "world/city/CityBlocks.h"
#include "world/city/CityLayout.h"
#include "world/map/IMapDetail.h"

namespace Vontra::Zan::Mission::Map {

namespace {

/// Something with a name on the map.
struct Name {
    std::string text;
    std::string style;
    Color color;
    Vec2 at;                                 // m
    Vec2 along{1, 0};                        // where the text runs
    float room = 0;                          // m, that it must fit into; 0: any
    float leastScale = 0, mostScale = 1e9f;  // m a canvas unit, between which it shows

    Vec2 size;       // canvas units
    Vec2 low, high;  // its part of the texture

    Vec2 Up() const { return {-along.y, along.x}; }
};

/// Whether two texts lie in each other's way, seen along one of the four edges.
bool AreApart(const Name& a, const Name& b, Vec2 edge, float scale) {
    const auto reach = [&](const Name& name) {
        return (std::fabs(Dot(name.along, edge)) * name.size.x + std::fabs(Dot(name.Up(), edge)) * name.size.y) / 2;
    };
    constexpr float gap = 6;  // canvas units
    return std::fabs(Dot(a.at - b.at, edge)) > (reach(a) + reach(b) + gap) * scale;
}
bool Collide(const Name& a, const Name& b, float scale) {
    for (const Vec2 edge : {a.along, a.Up(), b.along, b.Up()}) {
        if (AreApart(a, b, edge, scale)) return false;
    }
    return true;
}

/// All texts in one picture, row by row.
class NameSheet {
public:
    static constexpr float scale = 2;  // px a canvas unit

    NameSheet() {
        sheet.width = 2048;
        sheet.height = 1024;
        sheet.pixels.resize(static_cast<size_t>(sheet.width) * sheet.height * 4, 255);
        for (size_t i = 3; i < sheet.pixels.size(); i += 4) sheet.pixels[i] = 0;
    }
    void Add(Name& name, const TextStyle& style) {
        const TextLayout layout(name.text, style);
        const Picture picture = PictureOf(layout, stamps, scale);
        if (x + picture.width > sheet.width) x = 0, y += rowHeight + gap, rowHeight = 0;
        if (y + picture.height > sheet.height) return;  // without a size it isn't shown
        for (int row = 0; row < picture.height; ++row) {
            std::copy_n(picture.At(0, row), picture.width * 4,
                        &sheet.pixels[(static_cast<size_t>(y + row) * sheet.width + x) * 4]);
        }
        name.size = layout.Size();
        const Vec2 whole(static_cast<float>(sheet.width), static_cast<float>(sheet.height));
        name.low = Vec2(static_cast<float>(x), whole.y - static_cast<float>(y + picture.height)) *
                   Vec2(1 / whole.x, 1 / whole.y);
        name.high = Vec2(static_cast<float>(x + picture.width), whole.y - static_cast<float>(y)) *
                    Vec2(1 / whole.x, 1 / whole.y);
        x += picture.width + gap;
        rowHeight = std::max(rowHeight, picture.height);
    }
    Picture Take() { return std::move(sheet); }

private:
    static constexpr int gap = 8;  // px, so that smaller copies of the picture don't mix neighbours

    StampSet stamps;
    Picture sheet;
    int x = 0, y = 0, rowHeight = 0;  // px
};

/// Where a street is straight for longest.
void PutOnStreet(Name& name, const CityStreet& street) {
    const std::vector<Vec3>& path = street.Path();
    for (size_t i = 1; i < path.size(); ++i) {
        const Vec2 from = FromAbove(path[i - 1]), to = FromAbove(path[i]);
        const float length = (to - from).Length();
        if (length <= name.room) continue;
        name.room = length;
        name.at = (from + to) / 2;
        name.along = (to - from).Normalized();
    }
    if (name.along.x < -0.01f || (name.along.x < 0.01f && name.along.y < 0)) name.along = -name.along;
}

}  // namespace

/// The names of quarters, streets and places, as many as there is room for.
class MapNames final : public Component, public IMapDetail {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    Color FIELD(quarter);
    Color FIELD(street);
    Color FIELD(place);

    std::vector<Name> names;  // the most important first
    MeshData mesh;
    MeshView* view = nullptr;
    float shownScale = 0;

    void OnCreated() override {
        Collect();
        const Styles& styles = GetWorld().Get<Widgets>().GetStyles();
        NameSheet sheet;
        for (Name& name : names) sheet.Add(name, styles.GetText(name.style).style);
        view = &Owner().Add<MeshView>();
        view->SetLit(0);
        view->Properties().SetTexture("_MainTex", std::make_shared<const Texture>(sheet.Take()));
    }

    void Collect() {
        for (const auto& [name, each] : plan->quarters) {
            names.push_back({name, "value", quarter, each.boxes.back().Middle()});
        }
        const StreetNet& net = plan->Layout().net;
        std::vector<const CityStreet*> streets;
        for (const CityStreet& each : net.streets) {
            if (each.record.kind != StreetType::line) streets.push_back(&each);
        }
        std::ranges::stable_sort(streets, std::ranges::greater(),
                                 [](const CityStreet* each) { return each->kind.width; });
        for (const CityStreet* each : streets) {
            Name& name = names.emplace_back(Name{each->name, "small", street});
            PutOnStreet(name, *each);
        }
        for (const CityBlock& each : BlocksOf(*plan)) {
            if (!each.name.empty()) names.push_back({each.name, "small", place, each.record->at});
        }
    }

    void Adapt(float scale) override {
        if (std::fabs(scale - shownScale) <= shownScale * 0.001f) return;
        shownScale = scale;
        mesh = {};
        std::vector<const Name*> shown;
        for (const Name& name : names) {
            const bool fits = name.size.x > 0 && (name.room == 0 || name.size.x * scale < name.room);
            const auto collides = [&](const Name* other) { return Collide(name, *other, scale); };
            if (scale == 0 || !fits || std::ranges::any_of(shown, collides)) continue;
            shown.push_back(&name);
            Write(name, scale);
        }
        view->SetMesh(&mesh);
    }
    void Write(const Name& name, float scale) {
        const int first = static_cast<int>(mesh.vertices.size());
        const Vec2 right = name.along * (name.size.x / 2 * scale), up = name.Up() * (name.size.y / 2 * scale);
        for (const Vec2 corner :
             {name.at - right - up, name.at + right - up, name.at - right + up, name.at + right + up}) {
            mesh.vertices.push_back(OnGround(corner));
            mesh.colors.push_back(name.color);
        }
        for (const Vec2 spot : {name.low, Vec2(name.high.x, name.low.y), Vec2(name.low.x, name.high.y), name.high})
            mesh.uv.push_back(spot);
        for (const int corner : {0, 1, 2, 2, 1, 3}) mesh.triangles.push_back(first + corner);
    }
};

}  // namespace Vontra::Zan::Mission::Map
