#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"
#include "services/canvasmanager/SafeAreaPanel.h"

namespace Vontra::Zan::Global::CanvasManager {

/// Fits the SafeAreaPanels of its canvas into the part of the screen that is seen whole.
class SafeAreaCanvas final : public Component {
    COMPONENT()

    static constexpr float CheckAreaInterval = 10;  // s

    const Device* device = nullptr;
    Rect lastSafeArea;  // px
    std::vector<SafeAreaPanel*> panelsWithSafeAreaReaction;
    SlowUpdateProc slowCheckArea{[this] { Check(); }, CheckAreaInterval};

    void OnCreated() override {
        device = &GetWorld().Get<Device>();
        panelsWithSafeAreaReaction = ComponentsBelow<SafeAreaPanel>(Owner(), Inactive::Included);
    }
    void OnFrame() override { slowCheckArea.ProceedOnFixedUpdate(GetTime().UnscaledDelta()); }

    void Check() {
        const ScreenInfo screen = device->Screen();
        const Rect& area = screen.safeArea;
        if (area == lastSafeArea) return;
        lastSafeArea = area;
        const Vec2 share(1.0f / screen.width, 1.0f / screen.height);
        const Vec2 low = share * Vec2(area.x, area.y), high = low + share * Vec2(area.width, area.height);
        for (const SafeAreaPanel* panel : panelsWithSafeAreaReaction) panel->Fit(low, high);
    }
};

}  // namespace Vontra::Zan::Global::CanvasManager
