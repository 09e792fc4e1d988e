#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/math/Quat.h"
#include "world/map/IMapMarkOwner.h"
#include "world/map/SpecialMapIcon.h"

namespace Vontra::Zan::Mission::Map {

/// What somebody has reported, and the icon that shows it.
struct MapMark {
    int ID = 0;
    MapIconType Type{};
    Ref<IMapMarkOwner> Owner;  ///< with one it can be clicked on the large map
    Vec3 Position;
    Quat Rotation;
    const MapSpritePack* SpritePack = nullptr;
    Ref<MapIcon> MapIconInstance;
    Ref<SpecialMapIcon> Special;     ///< the same, if it tells more than others
    double LastUpdateTime = 0;       ///< s
    double LastChangeColorTime = 0;  ///< s, unscaled, of the next change
    int CurrentColorIndex = 0;
    SpriteState CurrentState{};
    bool IsActive = true;
    bool IsPermanent = false;
    bool Stays = false;  ///< it doesn't expire
};

struct MapCircle {
    int ID = 0;
    Vec3 Position;
    float Radius = 0;  ///< m
    Color ColorTint;
    Ref<SpriteView> MapIconInstance;
    double LastUpdateTime = 0;  ///< s
};

/// Things with ids in the order in which they came. The first one of an id is found at once.
template <class T>
class MapList {
public:
    T* Find(int id) const {
        const auto found = byId.find(id);
        return found == byId.end() ? nullptr : found->second;
    }
    std::shared_ptr<T> Share(int id) const {
        for (const std::shared_ptr<T>& each : all) {
            if (each->ID == id) return each;
        }
        return {};
    }
    T& Add(int id) {
        T& added = *all.emplace_back(std::make_shared<T>());
        added.ID = id;
        byId.emplace(id, &added);
        return added;
    }
    void RemoveAt(size_t index) {
        byId.erase(all[index]->ID);
        all.erase(all.begin() + static_cast<std::ptrdiff_t>(index));
    }
    size_t IndexOf(int id) const {
        size_t index = 0;
        while (all[index]->ID != id) ++index;
        return index;
    }
    size_t Count() const { return all.size(); }
    T& operator[](size_t index) const { return *all[index]; }

private:
    std::vector<std::shared_ptr<T>> all;
    std::unordered_map<int, T*> byId;  // only for looking up
};

}  // namespace Vontra::Zan::Mission::Map
