#pragma once

#include "core/container/Inject.h"
#include "engine/objects/Time.h"
#include "monetization/iap/BaseIAPViewItem.h"
#include "monetization/iap/PackLines.h"
#include "services/items/ItemViewInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::IAP {

/// A pack of several things, all of which are named.
class IAPViewPackItem final : public BaseIAPViewItem {
    COMPONENT()
    Ref<Image> PART(coloredBackground);
    Ref<Image> PART(bigIconImage);
    Ref<PackLines> PART(canvasForItemsInfo);
    Ref<Object> PART(timerPanel);
    Ref<Text> PART(timerText);

    Inject<ITimeManager> timeManager;
    Inject<ILocalizationManager> localizationManager;

    DateTime expireTime = DateTime::Max();
    int shownSeconds = -1;

public:
    void Repaint(const ManagedIAPInfo& info, const std::string& name, Color tier,
                 const std::vector<ItemViewInfo>& contents, Action<void()> buy) {
        RepaintOffer(info, name, std::move(buy));
        coloredBackground->SetColor(tier);
        bigIconImage->SetDrawing(info.ContentSprite());
        canvasForItemsInfo->Show(contents);
        expireTime = info.ExpireTime;
        timerPanel->SetActive(expireTime != DateTime::Max());
    }

private:
    void OnFrame() override {
        if (expireTime == DateTime::Max()) return;
        const TimeSpan left = std::max(expireTime - timeManager->GetCurrentDateTime(), TimeSpan());
        if (std::exchange(shownSeconds, left.Seconds()) != left.Seconds()) {
            timerText->SetText(left.Format(localizationManager->Translate("Days and time")));
        }
    }
};

}  // namespace Vontra::Zan::Global::IAP
