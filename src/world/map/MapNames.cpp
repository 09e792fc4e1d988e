#include <algorithm>
#include <optional>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/paint/StampSet.h"
#include "engine/paint/TextLayout.h"
#include "engine/paint/TextPicture.h"
#include "engine/render/surfaces/MeshView.h"
#include "engine/render/textures/Texture.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/testing/TemplateCheck.h"
#include "services/localization/ILocalizationManager.h"
#include "world/city/CityBlocks.h"
#include "world/city/CityLayout.h"
#include "world/map/IMapDetail.h"

namespace Vontra::Zan::Mission::Map {

namespace {

/// Something with a name on the map.
struct Name {
    std::string text;  // at first its key
    std::string style;
    Color color;
    Vec2 at;           // m
    Vec2 along{1, 0};  // where the text runs
    float room = 0;    // m, that it must fit into; 0: any
    Vec2 reach;        // m, how far its middle may move along the text and across, when icons lie there

    Vec2 size;       // canvas units
    Vec2 low, high;  // its part of the texture
};

/// What a text or an icon covers, in metres.
struct Patch {
    Vec2 at, along, half;

    Vec2 Up() const { return {-along.y, along.x}; }
    float Reach(Vec2 edge) const { return std::fabs(Dot(along, edge)) * half.x + std::fabs(Dot(Up(), edge)) * half.y; }
    bool Overlaps(const Patch& other, float gap) const {
        for (const Vec2 edge : {along, Up(), other.along, other.Up()}) {
            if (std::fabs(Dot(at - other.at, edge)) > Reach(edge) + other.Reach(edge) + gap) return false;
        }
        return true;
    }
};

/// All texts in one picture, row by row.
class NameSheet {
public:
    static constexpr float Scale = 2;  // px a canvas unit

    NameSheet() {
        sheet.width = 2048;
        sheet.height = 1024;
        sheet.pixels.resize(static_cast<size_t>(sheet.width) * sheet.height * 4, 255);
        for (size_t i = 3; i < sheet.pixels.size(); i += 4) sheet.pixels[i] = 0;
    }
    void Add(Name& name, const TextStyle& style) {
        const TextLayout layout(name.text, style);
        const Picture picture = PictureOf(layout, stamps, Scale);
        if (x + picture.width > sheet.width) x = 0, y += rowHeight + Gap, rowHeight = 0;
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
        x += picture.width + Gap;
        rowHeight = std::max(rowHeight, picture.height);
    }
    Picture Take() { return std::move(sheet); }

private:
    static constexpr int Gap = 8;  // px, so that smaller copies of the picture don't mix neighbours

    StampSet stamps;
    Picture sheet;
    int x = 0, y = 0, rowHeight = 0;  // px
};

float AreaOf(const PlanBox& box) { return (box.high.x - box.low.x) * (box.high.y - box.low.y); }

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
        name.reach = {length / 2, 0};
    }
    if (name.along.x < -0.01f || (name.along.x < 0.01f && name.along.y < 0)) name.along = -name.along;
}

}  // namespace

/// The names of quarters, streets and places in the player's language, as many as there is room for. Those of the plan
/// are keys of texts.
class MapNames final : public Component, public IMapDetail, public virtual IPostResolved, public Checkable {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    Color FIELD(quarter);
    Color FIELD(street);
    Color FIELD(place);

    Inject<ILocalizationManager> localizationManager;

    std::vector<Name> names;   // the most important first
    std::vector<Patch> icons;  // that lie over them
    MeshData mesh;
    MeshView* view = nullptr;
    float shownScale = 0;

    void PostResolved() override {
        view = &Owner().Add<MeshView>();
        view->SetLit(0);
        Draw();
        localizationManager->AddListener<LanguageChangedEvent>(On<&MapNames::DrawAnew>(this));
    }
    void DrawAnew() {
        Draw();
        Arrange();
    }
    void Draw() {
        names = Collect();
        const Styles& styles = GetWorld().Get<Widgets>().GetStyles();
        NameSheet sheet;
        for (Name& name : names) {
            name.text = localizationManager->Translate(name.text);
            sheet.Add(name, styles.GetText(name.style).style);
        }
        view->Properties().SetTexture("_MainTex", std::make_shared<const Texture>(sheet.Take()));
    }

    std::string Complaint(const KnownNames& known) const override {
        for (const Name& each : Collect()) {
            if (const std::string complaint = known.Complaint("Text", each.text); !complaint.empty()) return complaint;
        }
        return {};
    }

    std::vector<Name> Collect() const {
        std::vector<Name> all;
        for (const auto& [name, each] : plan->quarters) {
            if (each.title.empty()) continue;
            const PlanBox& largest = *std::ranges::max_element(each.boxes, {}, AreaOf);
            all.push_back({.text = each.title,
                           .style = "value",
                           .color = quarter,
                           .at = largest.Middle(),
                           .reach = largest.high - largest.Middle()});
        }
        const StreetNet& net = plan->Layout().net;
        std::vector<const CityStreet*> streets;
        for (const CityStreet& each : net.streets) {
            if (each.record.kind != StreetType::line) streets.push_back(&each);
        }
        std::ranges::stable_sort(streets, std::ranges::greater(),
                                 [](const CityStreet* each) { return each->kind.width; });
        for (const CityStreet* each : streets) {
            Name& name = all.emplace_back(Name{each->name, "small", street});
            PutOnStreet(name, *each);
        }
        for (const CityBlock& each : BlocksOf(*plan)) {
            if (!each.name.empty()) all.push_back({each.name, "small", place, each.record->at});
        }
        return all;
    }

    void Adapt(float scale) override {
        if (std::fabs(scale - shownScale) <= shownScale * 0.001f) return;
        shownScale = scale;
        Arrange();
    }
    void MakeRoomFor(const std::vector<Bounds>& value) override {
        std::vector<Patch> now;
        for (const Bounds& each : value) now.push_back({FromAbove(each.center), {1, 0}, FromAbove(each.half)});
        const auto isSame = [](const Patch& a, const Patch& b) { return a.at == b.at && a.half == b.half; };
        if (std::ranges::equal(now, icons, isSame)) return;
        icons = std::move(now);
        Arrange();
    }

    void Arrange() {
        mesh = {};
        std::vector<Patch> taken = icons;
        for (const Name& name : names) {
            const bool fits = name.size.x > 0 && (name.room == 0 || name.size.x * shownScale < name.room);
            if (shownScale == 0 || !fits) continue;
            const std::optional<Patch> patch = FindRoom(name, taken);
            if (!patch) continue;
            taken.push_back(*patch);
            Write(name, *patch);
        }
        view->SetMesh(&mesh);
    }
    /// In the middle of what it names, or beside that where it is taken.
    std::optional<Patch> FindRoom(const Name& name, const std::vector<Patch>& taken) const {
        constexpr float Gap = 6;  // canvas units
        Patch patch{name.at, name.along, name.size * (shownScale / 2)};
        const float leastUp = name.reach.y > 0 ? patch.half.y * 1.5f : 0;
        const Vec2 free(Max(name.reach.x - patch.half.x, 0), Max(name.reach.y - patch.half.y, leastUp));
        for (const float aside : {0.0f, 0.5f, -0.5f, 1.0f, -1.0f}) {
            for (const float up : {0.0f, 0.3f, -0.3f, 0.6f, -0.6f, 0.9f, -0.9f}) {
                patch.at = name.at + patch.along * (free.x * aside) + patch.Up() * (free.y * up);
                const auto isInTheWay = [&](const Patch& other) { return patch.Overlaps(other, Gap * shownScale); };
                if (std::ranges::none_of(taken, isInTheWay)) return patch;
            }
        }
        return {};
    }
    void Write(const Name& name, const Patch& patch) {
        const int first = static_cast<int>(mesh.vertices.size());
        const Vec2 right = patch.along * patch.half.x, up = patch.Up() * patch.half.y;
        for (const Vec2 corner :
             {patch.at - right - up, patch.at + right - up, patch.at - right + up, patch.at + right + up}) {
            mesh.vertices.push_back(OnGround(corner));
            mesh.colors.push_back(name.color);
        }
        for (const Vec2 spot : {name.low, Vec2(name.high.x, name.low.y), Vec2(name.low.x, name.high.y), name.high})
            mesh.uv.push_back(spot);
        for (const int corner : {0, 1, 2, 2, 1, 3}) mesh.triangles.push_back(first + corner);
    }
};

}  // namespace Vontra::Zan::Mission::Map
