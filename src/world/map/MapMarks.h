#pragma once

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Random.h"
#include "world/map/IMapManager.h"
#include "world/map/MapMark.h"
#include "world/map/MapMarkPlacer.h"

namespace Vontra::Zan::Mission::Map {

/// The marks and circles that lie on the map: their icons, which kinds of them show, and until when.
class MapMarks {
public:
    /// Icons lie below that component's object, on its layer.
    explicit MapMarks(const Component& map) : map(map) {}

    const MapMark* Find(int id) const { return marks.Find(id); }
    MapMark* Find(int id) { return marks.Find(id); }
    std::shared_ptr<const MapMark> Share(int id) const { return marks.Share(id); }
    const MapMark* FindOfType(MapIconType type) const;

    /// With IMapMarks::Permanent for an id it gets one of its own.
    MapMark& Add(int id);
    void GiveIcon(MapMark& mark, const Template& prefab) const;
    /// From now on it is one of that kind.
    void SetKind(MapMark& mark, const MapSpritePack& sprites, bool stays);
    void Remove(int id);
    void RemovePermanent();
    /// Whatever has not been set again for a while.
    void RemoveExpired();

    void SetCircle(int id, Vec3 position, float radius, const Color& color, const Template& disc);

    /// Who hides a kind twice shows it twice.
    void Hide(const std::vector<MapIconType>& types);
    void Show(const std::vector<MapIconType>& types);
    void ShowAll();
    bool IsHidden(MapIconType type) const;

    /// Adds those at that place that somebody answers for.
    void FindPressed(Vec3 point, std::vector<OutMapIconInfo>& pressed) const;

    /// Puts everything where it is seen in this picture.
    void Place(const MapMarkPlacer& placer, int highlightedId);
    /// Where large icons are now.
    void FindCovered(std::vector<Bounds>& covered) const;

private:
    void RemoveAt(size_t index);
    void ShowWhatIsNotHidden();
    void PlaceMark(MapMark& mark, const MapMarkPlacer& placer, int highlightedId) const;
    void CycleColor(MapMark& mark, const MapSprite& sprite) const;
    static void PlaceCircle(const MapCircle& circle);

    const Component& map;
    MapList<MapMark> marks;
    MapList<MapCircle> circles;
    std::vector<MapIconType> hiddenTypes;

    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<Random> random;
};

}  // namespace Vontra::Zan::Mission::Map
