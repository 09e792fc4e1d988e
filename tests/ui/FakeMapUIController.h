#pragma once

#include "engine/base/Tracked.h"
#include "ui/map/IMapUIController.h"

namespace Vontra {

/// Remembers which mark it was to show.
struct FakeMapUIController : Tracked, virtual IMapUIController {
    int selected = -1;

    void SelectMark(int id) override { selected = id; }
    void SelectBuildingByMechanicLevel(const std::string&, int) override {}
    void RefreshLastMapInfo() override {}
};

}  // namespace Vontra
