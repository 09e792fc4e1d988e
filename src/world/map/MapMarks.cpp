#include "world/map/MapMarks.h"

#include <algorithm>

#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Map {

const MapMark* MapMarks::FindOfType(MapIconType type) const {
    for (size_t i = 0; i < marks.Count(); ++i) {
        if (marks[i].Type == type) return &marks[i];
    }
    return nullptr;
}

MapMark& MapMarks::Add(int id) {
    const bool isPermanent = id == IMapMarks::Permanent;
    MapMark& mark = marks.Add(isPermanent ? runtimeGeneratorID->GetUniqueID() : id);
    mark.IsPermanent = isPermanent;
    return mark;
}

void MapMarks::GiveIcon(MapMark& mark, const Template& prefab) const {
    const Vec3 place(mark.Position.x, MapMarkPlacer::IconHeight, mark.Position.z);
    MapIcon& icon = *poolManager->GetFromPool<MapIcon>(prefab, place);
    icon.Owner().SetLayerOfTree(map.Owner().Layer());
    icon.Owner().SetParent(&map.Owner());
    mark.MapIconInstance = &icon;
    mark.Special = dynamic_cast<SpecialMapIcon*>(&icon);
    mark.LastChangeColorTime = map.GetTime().UnscaledNow() + random->Range(1.0f, 3.0f);
}

void MapMarks::SetKind(MapMark& mark, const MapSpritePack& sprites, bool stays) {
    mark.Type = sprites.Type;
    mark.SpritePack = &sprites;
    mark.Stays = mark.IsPermanent || stays;
    mark.IsActive = !IsHidden(mark.Type);
    mark.MapIconInstance->Owner().SetActive(mark.IsActive);
    mark.MapIconInstance->SetAdditionalSortingOrder(sprites.AdditionalSpriteOrderValue);
}

void MapMarks::Remove(int id) {
    if (marks.Find(id)) RemoveAt(marks.IndexOf(id));
}

void MapMarks::RemoveAt(size_t index) {
    poolManager->ReturnToPool(marks[index].MapIconInstance.Get());
    marks.RemoveAt(index);
}

void MapMarks::RemovePermanent() {
    for (size_t i = marks.Count(); i-- > 0;) {
        if (marks[i].IsPermanent) RemoveAt(i);
    }
}

void MapMarks::RemoveExpired() {
    constexpr float IconLifeTime = 0.5f, CircleLifeTime = 0.2f;  // s
    const double now = map.GetTime().Now();
    for (size_t i = marks.Count(); i-- > 0;) {
        const MapMark& mark = marks[i];
        const bool isOwnerGone = !mark.Owner && !mark.Owner.Is(nullptr);  // time may stand still while he goes
        if (isOwnerGone || (!mark.Stays && now - mark.LastUpdateTime > IconLifeTime)) RemoveAt(i);
    }
    for (size_t i = circles.Count(); i-- > 0;) {
        if (now - circles[i].LastUpdateTime <= CircleLifeTime) continue;
        poolManager->ReturnToPool(circles[i].MapIconInstance.Get());
        circles.RemoveAt(i);
    }
}

void MapMarks::SetCircle(int id, Vec3 position, float radius, const Color& color, const Template& prefab) {
    MapCircle* circle = circles.Find(id);
    if (!circle) circle = &circles.Add(id);
    circle->Position = position;
    circle->Radius = radius;
    circle->ColorTint = color;
    circle->LastUpdateTime = map.GetTime().Now();
    if (circle->MapIconInstance) return;
    SpriteView& disc = *poolManager->GetFromPool<SpriteView>(prefab);
    disc.Owner().SetLayerOfTree(map.Owner().Layer());
    disc.Owner().SetParent(&map.Owner());
    circle->MapIconInstance = &disc;
    PlaceCircle(*circle);
}

bool MapMarks::IsHidden(MapIconType type) const { return std::ranges::find(hiddenTypes, type) != hiddenTypes.end(); }

void MapMarks::Hide(const std::vector<MapIconType>& types) {
    hiddenTypes.insert(hiddenTypes.end(), types.begin(), types.end());
    ShowWhatIsNotHidden();
}

void MapMarks::Show(const std::vector<MapIconType>& types) {
    for (const MapIconType type : types) {
        const auto first = std::ranges::find(hiddenTypes, type);
        if (first != hiddenTypes.end()) hiddenTypes.erase(first);
    }
    ShowWhatIsNotHidden();
}

void MapMarks::ShowAll() {
    hiddenTypes.clear();
    ShowWhatIsNotHidden();
}

void MapMarks::ShowWhatIsNotHidden() {
    for (size_t i = 0; i < marks.Count(); ++i) {
        marks[i].IsActive = !IsHidden(marks[i].Type);
        marks[i].MapIconInstance->Owner().SetActive(marks[i].IsActive);
    }
}

void MapMarks::FindPressed(Vec3 point, std::vector<OutMapIconInfo>& pressed) const {
    for (size_t i = 0; i < marks.Count(); ++i) {
        const MapMark& mark = marks[i];
        if (!mark.IsActive || !mark.Owner) continue;
        Bounds bounds = mark.MapIconInstance->GetMarkBounds();
        bounds.half.y = 1;
        if (bounds.Contains({point.x, bounds.center.y, point.z})) pressed.push_back({mark.ID, mark.Type});
    }
}

void MapMarks::Place(const MapMarkPlacer& placer, int highlightedId) {
    for (size_t i = marks.Count(); i-- > 0;) {
        if (marks[i].IsActive) PlaceMark(marks[i], placer, highlightedId);
    }
    for (size_t i = 0; i < circles.Count(); ++i) PlaceCircle(circles[i]);
}

void MapMarks::PlaceMark(MapMark& mark, const MapMarkPlacer& placer, int highlightedId) const {
    MapIcon& icon = *mark.MapIconInstance;
    mark.CurrentState = placer.StateOf(mark, highlightedId);
    const MapSprite& sprite = mark.SpritePack->GetMapSprite(mark.CurrentState);
    icon.SetMapSprite(sprite);
    icon.SetIconState(placer.FacingOf(sprite));
    if (sprite.ExtraColorChangeDelay > 0) CycleColor(mark, sprite);
    const MapMarkPlacer::Place place = placer.PlaceOf(mark, sprite);
    icon.Place(place.position, place.rotation, place.scale);
    if (!mark.Special) return;
    const SpecialMapIconInfo info = mark.Owner ? mark.Owner->GetSpecialMapIconInfo(mark.ID) : SpecialMapIconInfo();
    mark.Special->Decorate(info, mark.CurrentState == SpriteState::HighlightedIcon);
}

void MapMarks::CycleColor(MapMark& mark, const MapSprite& sprite) const {
    const double now = map.GetTime().UnscaledNow();
    if (now <= mark.LastChangeColorTime) return;
    mark.LastChangeColorTime = now + sprite.ExtraColorChangeDelay;
    mark.CurrentColorIndex = (mark.CurrentColorIndex + 1) % static_cast<int>(sprite.ExtraColors.size());
    mark.MapIconInstance->SetColor(sprite.ExtraColors[mark.CurrentColorIndex]);
}

void MapMarks::PlaceCircle(const MapCircle& circle) {
    constexpr float Height = MapMarkPlacer::IconHeight - 0.5f;  // m: below the icons
    SpriteView& disc = *circle.MapIconInstance;
    disc.SetColor(circle.ColorTint);
    disc.Pose().SetLocal({circle.Position.x, Height, circle.Position.z}, Quat::Euler(90, 0, 0),
                         Vec3::One() * circle.Radius);
}

void MapMarks::FindCovered(std::vector<Bounds>& covered) const {
    covered.clear();
    for (size_t i = 0; i < marks.Count(); ++i) {
        const MapMark& mark = marks[i];
        const bool isLarge = mark.Owner || mark.Type == MapIconType::PlayerIcon;
        if (isLarge && mark.IsActive) covered.push_back(mark.MapIconInstance->GetMarkBounds());
    }
}

}  // namespace Vontra::Zan::Mission::Map
