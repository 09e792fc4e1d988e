#include <algorithm>
#include <array>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Random.h"
#include "engine/objects/World.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/textures/Texture.h"
#include "engine/ui/Canvas.h"
#include "player/input/IInputManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "ui/map/PlaceOfInterestMapInfo.h"
#include "world/gps/IGpsManager.h"
#include "world/map/IMapDetail.h"
#include "world/map/IMapManager.h"
#include "world/map/MapAreas.h"
#include "world/map/MapCanvas.h"
#include "world/map/MapLens.h"
#include "world/map/MapMark.h"
#include "world/map/MapMarkPlacer.h"
#include "world/map/MapPlacesHelper.h"
#include "world/map/PlaceOfInterestInfo.h"

namespace Vontra::Zan::Mission::Map {

namespace {

constexpr float IconLifeTime = 0.5f, CirclesLifeTime = 0.2f;  // s
constexpr float YPosition = -100;                             // m, of the map, far below the city
constexpr float CircleHeight = YPosition + 0.5f;
constexpr float FlatCameraHeight = 10;                               // m above the map
constexpr float FlatCameraXRotation = 90, MeshCameraXRotation = 45;  // degrees
constexpr float MeshCameraAdditionalCenterOffset = 5;                // m
constexpr float HideUserMarkDistance = 50;                           // m
constexpr int None = -1;

struct MapPanelStatus final : ReturnablePanelStatus {
    float Zoom = 0;
    Vec3 Scroll;
};

}  // namespace

class MapManager final : public Component,
                         public virtual IMapManager,
                         public IMapMarkOwner,
                         public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPoolManager> poolManager;
    Inject<IInputManager> inputManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IDatabaseManager> databaseManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Random> random;

    Template FIELD(mapCamera);
    Template FIELD(commonMapIcon);
    Template FIELD(buildingMapIcon);
    Template FIELD(mechanicMapIcon);
    Template FIELD(homeMapIcon);
    Template FIELD(questMapIcon);
    Template FIELD(areaMapIcon);
    Template FIELD(campMapIcon);
    Template FIELD(mapCircle);
    std::vector<MapSpritePack> FIELD(mapSpritesPack);
    CustomPlayerIcons FIELD(customPlayerIcons);

    // What the map shows
    engine::Camera* camera = nullptr;
    std::shared_ptr<const Texture> texture;
    Ref<Object> map;  // of the present location
    std::vector<Ref<IMapDetail>> details;
    std::vector<Bounds> covered;  // by icons
    Ref<MapAreas> mapAreas;
    Bounds mapBounds;

    // Who looks at it, and how
    Ref<MapCanvas> activeCanvas, lastCanvas;
    MapLens lens;
    MapCameraState cameraState{};
    float mapRotation = 0;  // degrees

    MapList<MapMark> marks;
    MapList<MapCircle> circles;
    std::vector<MapIconType> hiddenTypes;
    std::vector<const PlaceOfInterestInfo*> placesOfInterest;
    std::shared_ptr<MapMark> centerMark;  // stays the centre when it has gone from the list
    int centerTargetID = None, highlitedMarkID = None, userMarkID = None;

    OrderedMap<std::string, Area::AreaState> areaStates;  // as last told
    InjectMission<GPS::IGpsManager> gps;

    void PostResolved() override {
        Object& filming = mapCamera.Copy(Owner(), {0, YPosition + FlatCameraHeight, 0}, {});
        camera = FindComponent<engine::Camera>(filming);
        camera->SetEnabled(false);
        poolManager->InitPoolingPrefab(commonMapIcon, 30);
        poolManager->InitPoolingPrefab(buildingMapIcon, 10);
        inputManager->SubscribeToInputEvent(InputType::HorizontalScrollMap, On<&MapManager::OnHorizontalScroll>(this));
        inputManager->SubscribeToInputEvent(InputType::VerticalScrollMap, On<&MapManager::OnVerticalScroll>(this));
        inputManager->SubscribeToInputEvent(InputType::MapZoom, On<&MapManager::OnZoom>(this));
        inputManager->SubscribeToInputEvent(InputType::TouchPadPress, On<&MapManager::OnPadPress>(this));
        loadSceneManager->AddListener<LoadSceneEvent>(On<&MapManager::OnSceneLoaded>(this));
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&MapManager::OnSceneUnloaded>(this));
        userMarkID = runtimeGeneratorID->GetUniqueID();
        placesOfInterest = databaseManager->GetAllInfoByType<PlaceOfInterestInfo>();
        UpdateCustomizedMapIcons();
    }

    void OnHorizontalScroll(float value) { lens.SetHorizontalScroll(value); }
    void OnVerticalScroll(float value) { lens.SetVerticalScroll(value); }
    void OnZoom(float value) { lens.SetZoom(value); }
    void OnPadPress(float value) { lens.SetPressed(value > 0); }

    // Locations

    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        if (!container || container->sceneType != SceneType::Location) return;
        ShowMap(container->MeshMapPrefab);
        if (activeCanvas) activeCanvas->OnFocus();
        const auto* const places = FindComponentAnywhere<MapPlacesHelper>(GetWorld(), Inactive::Included);
        if (!places) return;
        for (const MapPlace& place : places->Places()) {
            if (place.IconType == MapIconType::None || !place.PlacePoint) continue;
            const Transform& point = place.PlacePoint->Pose();
            SetMapIcon(Permanent, place.IconType, point.Position(), point.Rotation(), MapIconTemplateType::Common,
                       FindPlaceOfInterest(place.IconType) ? this : nullptr);
        }
    }
    void ShowMap(const std::string& prefab) {
        if (map) map->Destroy();
        map = nullptr;
        mapBounds = {};
        details.clear();
        mapAreas = nullptr;
        if (prefab.empty()) return;
        map = &GetWorld().GetTemplates().Get(prefab).Copy(Owner(), {0, YPosition, 0}, {});
        map->SetLayerOfTree(Owner().Layer());
        ForEachComponent<IMapDetail>(*map, Inactive::Included, [&](auto& each) { details.emplace_back(&each); });
        mapAreas = FindComponentBelow<MapAreas>(*map);
        for (const auto& [area, state] : areaStates) SetAreaState(area, state);
        ForEachComponent<Visual>(*map, Inactive::Included, [&](const Visual& each) {
            const bool isGround = &each.Owner() == map.Get();  // it reaches far beyond what there is to see
            const Bounds bounds = each.WorldBounds();
            if (!isGround && bounds.half != Vec3()) mapBounds = mapBounds.Including(bounds);
        });
        constexpr float Around = 300;  // m, so that what lies at the edge can be seen beside a card
        mapBounds.half += Vec3(Around, 0, Around);
    }
    void OnSceneUnloaded(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        if (!container || container->sceneType != SceneType::Location) return;
        RemoveUserMark();  // it meant a place there
        for (size_t i = marks.Count(); i-- > 0;) {
            if (marks[i].IsPermanent) RemoveMarkAt(i);
        }
    }
    bool IsHaveMap() const override { return static_cast<bool>(map); }

    // Canvases

    void MapCanvasInFocus(MapCanvas& canvas, int width, int height) override {
        if (activeCanvas && !activeCanvas.Is(&canvas)) MapCanvasLostFocus(*activeCanvas);
        activeCanvas = &canvas;
        cameraState = map ? canvas.GetCameraState() : MapCameraState::Ortho;
        const MapLens::Limits limits{canvas.GetMapRange(), canvas.IsCanScroll(), canvas.IsCanZoom(),
                                     canvas.IsNeedStartWithFocus()};
        lens.Focus(limits, !lastCanvas.Is(&canvas), GetTime().UnscaledNow());
        lastCanvas = &canvas;
        UpdateCamera();
        FitTexture(Max(width, 1), Max(height, 1));
        canvas.Init();
        camera->SetLazy(canvas.IsRotateMap());  // the small one in the street
        camera->SetEnabled(true);
    }
    void FitTexture(int width, int height) {
        constexpr int samples = 4;
        if (texture && texture->Width() == width && texture->Height() == height) return;
        texture = std::make_shared<const Texture>(width, height, samples);
        camera->SetTarget(texture);
    }
    void MapCanvasLostFocus(MapCanvas& canvas) override {
        if (!activeCanvas.Is(&canvas)) return;
        activeCanvas = nullptr;
        lens.StopCentring();
        camera->SetEnabled(false);
    }
    void InitMapCanvas(Image& mapImage) override { mapImage.SetTexture(texture); }
    void SetMapRotation(float degrees) override { mapRotation = degrees; }

    // Where the camera is

    void UpdateCamera() {
        if (!centerMark) return;
        Vec3 place = centerMark->Position, angles;
        if (cameraState == MapCameraState::Perspective) {
            const bool turns = activeCanvas && activeCanvas->IsRotateMap();
            const float back = turns ? lens.Range() * 0.5f + MeshCameraAdditionalCenterOffset : 1;
            angles = {MeshCameraXRotation, turns ? mapRotation : 0, 0};
            place += Quat::Euler(0, angles.y, 0) * Vec3(0, 0, -back);
            place.y = lens.Range() + YPosition;
        } else {
            mapRotation = 0;
            angles = {FlatCameraXRotation, 0, 0};
            place.y = YPosition + FlatCameraHeight;
        }
        const float size = cameraState == MapCameraState::Ortho ? lens.Range() : 0;
        if (camera->OrthographicSize() != size) camera->SetOrthographicSize(size);
        camera->Pose().SetPose(place + lens.Scroll(), Quat::Euler(angles));
        const float unitsHigh = activeCanvas ? activeCanvas->GetRectTransform().Size().y : 1;
        for (const Ref<IMapDetail>& each : details) each->Adapt(2 * size / unitsHigh);
    }

    Vec3 MapViewportToWorldXZ(Vec3 position) const override { return camera->GetView().ViewportToWorld(position); }
    Vec3 ScreenPointToMapWorldPoint(Vec2 point, engine::Camera*) const override {
        if (!activeCanvas) return camera->GetView().ScreenToWorld({point.x, point.y, 0});
        const RectTransform& rect = activeCanvas->GetRectTransform();
        const Rect area = rect.Local();
        const Vec2 local = rect.PointFromScreen(point) - Vec2(area.x, area.y);
        return MapViewportToWorldXZ({local.x / area.width, local.y / area.height, 0});
    }
    Vec3 GetCameraPosition() const override { return camera->Pose().Position(); }
    float GetOrthoSize() const override { return lens.Range(); }
    float GetPossiblyZoom(float change) const override { return lens.PossibleZoom(change); }

    void MoveBigMapCenterToMark(int id, const RectTransform* place) override {
        const MapMark* const mark = marks.Find(id);
        if (!mark) return;
        lens.ArriveAtOnce();
        UpdateCamera();
        Vec3 target = mark->Position;
        if (place && activeCanvas) {
            const auto corners = place->WorldCorners();
            const Vec2 pixels = place->GetCanvas()->WorldToScreen((corners[0] + corners[2]) / 2);
            target += GetCameraPosition() - ScreenPointToMapWorldPoint(pixels, nullptr);
        }
        lens.StartCentring(target, GetTime().UnscaledNow());
    }

    std::unique_ptr<ReturnablePanelStatus> GetPanelStatus() override {
        auto status = std::make_unique<MapPanelStatus>();
        status->Zoom = lens.Zoom();
        status->Scroll = lens.Scroll();
        return status;
    }
    void SetPanelStatus(const ReturnablePanelStatus* status) override {
        if (const auto* const old = dynamic_cast<const MapPanelStatus*>(status)) lens.Restore(old->Zoom, old->Scroll);
    }

    // Marks

    void SetMapIcon(int id, MapIconType type, Vec3 position, Quat rotation, MapIconTemplateType templateType,
                    IMapMarkOwner* owner = nullptr) override {
        MapMark* mark = id == Permanent ? nullptr : marks.Find(id);
        const MapSpritePack* const pack = mark && mark->Type == type ? mark->SpritePack : FindSprites(type);
        if (!pack) throw std::runtime_error("Not found map sprite for type '" + ToText(type) + "'.");
        if (!mark) mark = &AddMark(id);
        mark->Position = position;
        mark->Rotation = rotation;
        mark->Owner = owner;
        mark->LastUpdateTime = GetTime().Now();
        if (!mark->MapIconInstance) GiveIcon(*mark, TemplateFor(templateType));
        if (mark->Type == type) return;
        mark->Type = type;
        mark->SpritePack = pack;
        mark->Stays = mark->IsPermanent || type == MapIconType::UserMark || FindPlaceOfInterest(type);
        mark->IsActive = !Contains(hiddenTypes, type);
        mark->MapIconInstance->Owner().SetActive(mark->IsActive);
        mark->MapIconInstance->SetAdditionalSortingOrder(pack->AdditionalSpriteOrderValue);
    }
    MapMark& AddMark(int id) {
        MapMark& mark = marks.Add(id == Permanent ? runtimeGeneratorID->GetUniqueID() : id);
        mark.IsPermanent = id == Permanent;
        if (id == centerTargetID) centerMark = marks.Share(id);
        return mark;
    }
    void GiveIcon(MapMark& mark, const Template& prefab) {
        const Vec3 place(mark.Position.x, MapMarkPlacer::IconHeight, mark.Position.z);
        MapIcon& icon = *poolManager->GetFromPool<MapIcon>(prefab, place);
        icon.Owner().SetLayerOfTree(Owner().Layer());
        icon.Owner().SetParent(&Owner());
        mark.MapIconInstance = &icon;
        mark.Special = dynamic_cast<SpecialMapIcon*>(&icon);
        mark.LastChangeColorTime = GetTime().UnscaledNow() + random->Range(1.0f, 3.0f);
    }
    const Template& TemplateFor(MapIconTemplateType type) const {
        switch (type) {
            case MapIconTemplateType::Building:
                return buildingMapIcon;
            case MapIconTemplateType::Quest:
                return questMapIcon;
            case MapIconTemplateType::Area:
                return areaMapIcon;
            case MapIconTemplateType::BuildingHome:
                return homeMapIcon;
            case MapIconTemplateType::Mechanic:
                return mechanicMapIcon;
            case MapIconTemplateType::Camp:
                return campMapIcon;
            case MapIconTemplateType::Common:
                break;
        }
        return commonMapIcon;
    }
    MapSpritePack* FindSprites(MapIconType type) {
        const auto found = std::ranges::find(mapSpritesPack, type, &MapSpritePack::Type);
        return found == mapSpritesPack.end() ? nullptr : &*found;
    }
    static bool Contains(const std::vector<MapIconType>& types, MapIconType type) {
        return std::ranges::find(types, type) != types.end();
    }

    void RemoveMapMark(int id) override {
        if (marks.Find(id)) RemoveMarkAt(marks.IndexOf(id));
    }
    void RemoveMarkAt(size_t index) {
        poolManager->ReturnToPool(marks[index].MapIconInstance.Get());
        marks.RemoveAt(index);
    }

    void SetAreaState(const std::string& areaName, Area::AreaState state) override {
        areaStates[areaName] = state;
        if (mapAreas) mapAreas->SetAreaState(areaName, state);
    }

    void SetCenterTarget(int id) override {
        if (id == centerTargetID) return;
        centerTargetID = id;
        centerMark = marks.Share(id);
    }

    bool IsHaveMapIconForID(int id) const override { return marks.Find(id); }
    MapIconType GetMapIconTypeByID(int id) const override {
        const MapMark* const mark = marks.Find(id);
        return mark ? mark->Type : MapIconType::None;
    }
    std::string GetSpriteForMapMark(MapIconType type) const override {
        const auto found = std::ranges::find(mapSpritesPack, type, &MapSpritePack::Type);
        return found == mapSpritesPack.end() ? std::string() : found->GetMapSprite(SpriteState::Icon).Sprite;
    }

    void SetMapIconCircle(int id, Vec3 position, float radius, const Color& color) override {
        MapCircle* circle = circles.Find(id);
        if (!circle) circle = &circles.Add(id);
        circle->Position = position;
        circle->Radius = radius;
        circle->ColorTint = color;
        circle->LastUpdateTime = GetTime().Now();
        if (circle->MapIconInstance) return;
        SpriteView& disc = *poolManager->GetFromPool<SpriteView>(mapCircle);
        disc.Owner().SetLayerOfTree(Owner().Layer());
        disc.Owner().SetParent(&Owner());
        circle->MapIconInstance = &disc;
        PlaceCircle(*circle);
    }
    static void PlaceCircle(const MapCircle& circle) {
        SpriteView& disc = *circle.MapIconInstance;
        disc.SetColor(circle.ColorTint);
        disc.Pose().SetLocal({circle.Position.x, CircleHeight, circle.Position.z}, Quat::Euler(90, 0, 0),
                             Vec3::One() * circle.Radius);
    }

    // What places are for

    const PlaceOfInterestInfo* FindPlaceOfInterest(MapIconType type) const {
        const auto found = std::ranges::find(placesOfInterest, type, &PlaceOfInterestInfo::GetIconType);
        return found == placesOfInterest.end() ? nullptr : *found;
    }
    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        const PlaceOfInterestInfo* const place = FindPlaceOfInterest(GetMapIconTypeByID(id));
        if (!place) return {};
        auto info = std::make_unique<PlaceOfInterestMapInfo>();
        info->Name = localizationManager->Translate(place->NameKey());
        info->IconSprite = place->GetIcon();
        info->Description = localizationManager->Translate(place->DescriptionKey());
        return info;
    }

    // What the player has marked

    bool IsHaveUserMark() const override { return marks.Find(userMarkID); }
    void SetUserMark(Vec3 worldPos) override {
        SetMapIcon(userMarkID, MapIconType::UserMark, worldPos, {}, MapIconTemplateType::Common, this);
        if (gps) gps->SetNewDestination(worldPos, GpsLineType::PlayerMark);
    }
    void RemoveUserMark() override {
        if (!IsHaveUserMark()) return;
        RemoveMapMark(userMarkID);
        if (gps) gps->DeleteDestination(GpsLineType::PlayerMark);
    }
    void PaveRouteToMark(int id) override {
        if (const MapMark* const mark = marks.Find(id)) SetUserMark(mark->Position);
    }
    void RemoveReachedUserMark() {
        const MapMark* const user = marks.Find(userMarkID);
        if (!user) return;
        for (size_t i = 0; i < marks.Count(); ++i) {
            if (marks[i].Type != MapIconType::PlayerIcon) continue;
            if (Distance(marks[i].Position, user->Position) < HideUserMarkDistance) RemoveUserMark();
            return;
        }
    }

    // What can be clicked, and what shows

    bool GetPressedMarks(Vec3 point, std::vector<OutMapIconInfo>& pressed) const override {
        for (size_t i = 0; i < marks.Count(); ++i) {
            const MapMark& mark = marks[i];
            if (!mark.IsActive || !mark.Owner) continue;
            Bounds bounds = mark.MapIconInstance->GetMarkBounds();
            bounds.half.y = 1;
            if (bounds.Contains({point.x, bounds.center.y, point.z})) pressed.push_back({mark.ID, mark.Type});
        }
        return !pressed.empty();
    }
    IMapMarkOwner* FindMarkOwner(int id) const override {
        const MapMark* const mark = marks.Find(id);
        return mark ? mark->Owner.Get() : nullptr;
    }
    void SetHighlitedMarkID(int id) override { highlitedMarkID = id; }

    void HideIcons(const std::vector<MapIconType>& types) override {
        hiddenTypes.insert(hiddenTypes.end(), types.begin(), types.end());
        ShowWhatIsNotHidden();
    }
    void ShowIcons(const std::vector<MapIconType>& types) override {
        for (const MapIconType type : types) {
            const auto first = std::ranges::find(hiddenTypes, type);
            if (first != hiddenTypes.end()) hiddenTypes.erase(first);
        }
        ShowWhatIsNotHidden();
    }
    void ResetHidedIcons() override {
        hiddenTypes.clear();
        ShowWhatIsNotHidden();
    }
    void ShowWhatIsNotHidden() {
        for (size_t i = 0; i < marks.Count(); ++i) {
            marks[i].IsActive = !Contains(hiddenTypes, marks[i].Type);
            marks[i].MapIconInstance->Owner().SetActive(marks[i].IsActive);
        }
    }

    void UpdateCustomizedMapIcons() override {
        const auto look = preferenceManager->LoadValue("IconType", CustomizationType::Default);
        MapSpritePack* const pack = FindSprites(customPlayerIcons.Type);
        const auto icon = std::ranges::find(customPlayerIcons.Icons, look, &CustomPlayerIcon::CustomizationType);
        if (pack && icon != customPlayerIcons.Icons.end()) pack->SetMapSprites(icon->Icon);
    }

    // Each frame

    void OnFrame() override {
        RemoveExpired();  // also while nobody looks: each mission that begins reports marks of its own
        if (!activeCanvas || !map) return;
        const double now = GetTime().UnscaledNow();
        lens.ApplyZoom();
        if (centerMark) {
            const Vec3 center = centerMark->Position;
            lens.ApplyScroll(center, mapBounds.center, 2 * Max(mapBounds.half.x, mapBounds.half.z), now);
        }
        UpdateCamera();
        RemoveReachedUserMark();
        if (!centerMark) return;
        PlaceMarks();
        for (size_t i = 0; i < circles.Count(); ++i) PlaceCircle(circles[i]);
        lens.Centrize(centerMark->Position, now);
        lens.ComeNearer(now);
    }

    void RemoveExpired() {
        const double now = GetTime().Now();
        for (size_t i = marks.Count(); i-- > 0;) {
            const MapMark& mark = marks[i];
            const bool isOwnerGone = !mark.Owner && !mark.Owner.Is(nullptr);  // time may stand still while he goes
            if (isOwnerGone || (!mark.Stays && now - mark.LastUpdateTime > IconLifeTime)) RemoveMarkAt(i);
        }
        for (size_t i = circles.Count(); i-- > 0;) {
            if (now - circles[i].LastUpdateTime <= CirclesLifeTime) continue;
            poolManager->ReturnToPool(circles[i].MapIconInstance.Get());
            circles.RemoveAt(i);
        }
    }

    void PlaceMarks() {
        const float range = lens.Range();
        const float size = activeCanvas->GetMapRangeToIconSizeCurve().Evaluate(range) * range;
        const MapMarkPlacer::Sight sight{camera->GetView(),
                                         cameraState,
                                         centerMark->Position,
                                         range,
                                         mapRotation,
                                         size / activeCanvas->GetMarkSizeDivider(),
                                         activeCanvas->IsDrawArrows()};
        const MapMarkPlacer placer(sight);
        for (size_t i = marks.Count(); i-- > 0;) {
            if (marks[i].IsActive) PlaceMark(marks[i], placer);
        }
        if (cameraState == MapCameraState::Ortho) KeepNamesFree();
    }
    void KeepNamesFree() {
        covered.clear();
        for (size_t i = 0; i < marks.Count(); ++i) {
            const MapMark& mark = marks[i];
            const bool isLarge = mark.Owner || mark.Type == MapIconType::PlayerIcon;
            if (isLarge && mark.IsActive) covered.push_back(mark.MapIconInstance->GetMarkBounds());
        }
        for (const Ref<IMapDetail>& each : details) each->MakeRoomFor(covered);
    }
    void PlaceMark(MapMark& mark, const MapMarkPlacer& placer) {
        MapIcon& icon = *mark.MapIconInstance;
        mark.CurrentState = placer.StateOf(mark, highlitedMarkID);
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
    void CycleColor(MapMark& mark, const MapSprite& sprite) {
        const double now = GetTime().UnscaledNow();
        if (now <= mark.LastChangeColorTime) return;
        mark.LastChangeColorTime = now + sprite.ExtraColorChangeDelay;
        mark.CurrentColorIndex = (mark.CurrentColorIndex + 1) % static_cast<int>(sprite.ExtraColors.size());
        mark.MapIconInstance->SetColor(sprite.ExtraColors[mark.CurrentColorIndex]);
    }
};

}  // namespace Vontra::Zan::Mission::Map
