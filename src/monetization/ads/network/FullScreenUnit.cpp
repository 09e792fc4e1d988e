#include "monetization/ads/network/FullScreenUnit.h"

namespace Vontra::Zan::Global::Ads {

void FullScreenUnit::Load() {
    failedToLoad = false;
    advert.reset();
    adverts.Load(kind, unit, [self = Ref<FullScreenUnit>(this)](std::unique_ptr<FullScreenAdvert> loaded) {
        if (!self) return;
        self->failedToLoad = !loaded;
        self->advert = std::move(loaded);
    });
}

void FullScreenUnit::Show(Action<void(AdsResult)> whenEnded) {
    ended = std::move(whenEnded);
    earned = false;
    advert->Show([self = Ref<FullScreenUnit>(this)](const AdvertEvent& event) {
        if (self) self->Happened(event);
    });
}

void FullScreenUnit::Happened(const AdvertEvent& event) {
    switch (event.kind) {
        case AdvertEvent::Earned:
            earned = true;
            if (closedAt) End(AdsResult::Finished);
            break;
        case AdvertEvent::Closed:
            if (earned || kind == Adverts::Kind::Interstitial)
                return End(earned ? AdsResult::Finished : AdsResult::Skipped);
            closedAt = now;
            break;
        case AdvertEvent::FailedToShow:
            End(AdsResult::Skipped);
            break;
        case AdvertEvent::Paid:
            paid(event.revenue);
            break;
        case AdvertEvent::Loaded:
        case AdvertEvent::FailedToLoad:
        case AdvertEvent::Opened:
            break;
    }
}

void FullScreenUnit::Update(double newNow) {
    now = newNow;
    if (closedAt && now - *closedAt > WaitForReward) End(AdsResult::Skipped);
}

void FullScreenUnit::End(AdsResult result) {
    closedAt.reset();
    Load();
    std::exchange(ended, {})(result);
}

}  // namespace Vontra::Zan::Global::Ads
