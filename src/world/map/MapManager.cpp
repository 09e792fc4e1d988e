#include <algorithm>
#include <array>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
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
#include "world/map/MapMarks.h"
#include "world/map/MapPlacesHelper.h"
#include "world/map/PlaceOfInterestInfo.h"

namespace Vontra::Zan::Mission::Map {

namespace {

constexpr float YPosition = -100;                                    // m, of the map, far below the city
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

    MapMarks marks{*this};
    std::vector<const PlaceOfInterestInfo*> placesOfInterest;
    std::shared_ptr<const MapMark> centerMark;  // stays the centre when it has gone from the list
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
        marks.RemovePermanent();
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
        constexpr int Samples = 4;
        if (texture && texture->Width() == width && texture->Height() == height) return;
        texture = std::make_shared<const Texture>(width, height, Samples);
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
        if (!mark) {
            mark = &marks.Add(id);
            if (id == centerTargetID) centerMark = marks.Share(id);
        }
        mark->Position = position;
        mark->Rotation = rotation;
        mark->Owner = owner;
        mark->LastUpdateTime = GetTime().Now();
        if (!mark->MapIconInstance) marks.GiveIcon(*mark, TemplateFor(templateType));
        if (mark->Type != type) marks.SetKind(*mark, *pack, type == MapIconType::UserMark || FindPlaceOfInterest(type));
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
    void RemoveMapMark(int id) override { marks.Remove(id); }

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
        marks.SetCircle(id, position, radius, color, mapCircle);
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
        const MapMark* const player = marks.FindOfType(MapIconType::PlayerIcon);
        if (player && Distance(player->Position, user->Position) < HideUserMarkDistance) RemoveUserMark();
    }

    // What can be clicked, and what shows

    bool GetPressedMarks(Vec3 point, std::vector<OutMapIconInfo>& pressed) const override {
        marks.FindPressed(point, pressed);
        return !pressed.empty();
    }
    IMapMarkOwner* FindMarkOwner(int id) const override {
        const MapMark* const mark = marks.Find(id);
        return mark ? mark->Owner.Get() : nullptr;
    }
    void SetHighlitedMarkID(int id) override { highlitedMarkID = id; }

    void HideIcons(const std::vector<MapIconType>& types) override { marks.Hide(types); }
    void ShowIcons(const std::vector<MapIconType>& types) override { marks.Show(types); }
    void ResetHidedIcons() override { marks.ShowAll(); }
    bool IsHidden(MapIconType type) const override { return marks.IsHidden(type); }

    void UpdateCustomizedMapIcons() override {
        const auto look = preferenceManager->LoadValue("IconType", CustomizationType::Default);
        MapSpritePack* const pack = FindSprites(customPlayerIcons.Type);
        const auto icon = std::ranges::find(customPlayerIcons.Icons, look, &CustomPlayerIcon::CustomizationType);
        if (pack && icon != customPlayerIcons.Icons.end()) pack->SetMapSprites(icon->Icon);
    }

    // Each frame

    void OnFrame() override {
        marks.RemoveExpired();  // also while nobody looks: each mission that begins reports marks of its own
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
        lens.Centrize(centerMark->Position, now);
        lens.ComeNearer(now);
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
        marks.Place(MapMarkPlacer(sight), highlitedMarkID);
        if (cameraState != MapCameraState::Ortho) return;
        marks.FindCovered(covered);
        for (const Ref<IMapDetail>& each : details) each->MakeRoomFor(covered);  // for the icons, beside names
    }
};

}  // namespace Vontra::Zan::Mission::Map
