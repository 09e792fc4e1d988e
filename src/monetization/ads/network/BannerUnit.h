#pragma once

#include <memory>

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/device/Device.h"

namespace Vontra::Zan::Global::Ads {

/// The strip at the lower edge of the menu.
class BannerUnit final : public Tracked {
public:
    using Paid = Action<void(const AdvertRevenue&)>;

    BannerUnit(Adverts& adverts, const Device& device, std::string unit, Paid paid, Action<void()> loaded)
        : adverts(adverts), device(device), unit(std::move(unit)), paid(std::move(paid)), loaded(std::move(loaded)) {}

    void Toggle(bool show) {
        if (std::exchange(isShown, show) == show) return;
        banner.reset();
        if (show) Load();
    }
    bool IsFailed() const { return failedToLoad; }
    void LoadIfFailed() {
        if (isShown && failedToLoad) Load();
    }

private:
    void Load() {
        failedToLoad = false;
        const ScreenInfo screen = device.Screen();
        const int x = static_cast<int>(screen.width / screen.density * 0.05f);
        const int y = static_cast<int>(screen.height / screen.density) - Banner::Height;
        banner = adverts.ShowBanner(unit, x, y, [self = Ref<BannerUnit>(this)](const AdvertEvent& event) {
            if (self) self->Happened(event);
        });
    }
    void Happened(const AdvertEvent& event) {
        if (event.kind == AdvertEvent::FailedToLoad) failedToLoad = true;
        if (event.kind == AdvertEvent::Loaded) loaded();
        if (event.kind == AdvertEvent::Paid) paid(event.revenue);
    }

    Adverts& adverts;
    const Device& device;
    const std::string unit;
    const Paid paid;
    const Action<void()> loaded;
    std::unique_ptr<Banner> banner;
    bool isShown = false, failedToLoad = false;
};

}  // namespace Vontra::Zan::Global::Ads
