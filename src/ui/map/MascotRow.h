#pragma once

#include "core/Manager.h"
#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/map/BuildingMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// Who sells in a building, and how many new things. A press leads to him.
class MascotRow final : public Component {
    COMPONENT()
    Ref<Image> PART(mascotIcon);
    Ref<Text> PART(mascotName);
    Ref<Text> PART(newItemsText);

public:
    void Repaint(const MascotMapInfo& info, Action<void()> action) {
        mascotIcon->SetDrawing(info.MascotIcon);
        mascotName->SetText(info.MascotName);
        newItemsText->SetText(info.NewItemsCount > 0 ? "+" + std::to_string(info.NewItemsCount) : "");
        clicked = std::move(action);
    }
    void HANDLER(RowClicked)() { clicked(); }

private:
    Action<void()> clicked;
};

}  // namespace Vontra::Zan::Global::Map
