#pragma once

#include "world/map/IMapMarks.h"

namespace Vontra {

/// A map on which nothing shows.
struct FakeMapMarks : virtual Zan::Mission::Map::IMapMarks {
    void SetMapIcon(int, MapIconType, Vec3, Quat, MapIconTemplateType, IMapMarkOwner*) override {}
    void SetMapIconCircle(int, Vec3, float, const Color&) override {}
    void RemoveMapMark(int) override {}
    void SetAreaState(const std::string&, AreaState) override {}
    void SetCenterTarget(int) override {}
    bool IsHaveMapIconForID(int) const override { return false; }
    MapIconType GetMapIconTypeByID(int) const override { return MapIconType::None; }
    std::string GetSpriteForMapMark(MapIconType) const override { return {}; }
};

}  // namespace Vontra
