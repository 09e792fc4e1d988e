#include "world/locationlimiter/DownloadOffer.h"

#include <cmath>

#include "core/extensions/Formatted.h"

namespace Vontra::Zan::Mission::LocationLimiter {

static constexpr double TimeBetweenOffers = 10;  // s
static constexpr const char* DownloadOfferText = "GameModeDownloadOfferKey";

void DownloadOffer::Start(const std::string& icon) {
    iconForNotification = icon;
    idForNotification = idGenerator->GetUniqueID();
    isBundlesDownloaded = Status(AutoStartDownload::No).isDownloaded;
}

DownloadStatus DownloadOffer::Status(AutoStartDownload autoStart) {
    return networkResourcesManager->GetAllBundlesDownloadedStatus(autoStart);
}

void DownloadOffer::StartDownload() {
    Status(AutoStartDownload::Yes);
    downloadStarted = true;
}

void DownloadOffer::Ask(double now) {
    const bool isUseful =
        !isBundlesDownloaded && !downloadStarted && gameModeManager->CurrentGameMode() == GameModeType::GlobalGame;
    if (!isUseful || now - lastOfferTime < TimeBetweenOffers) return;
    lastOfferTime = now;
    yesNoView->OpenWithStandardConfig(DownloadOfferText, [this] { StartDownload(); }, {});
}

bool DownloadOffer::Proceed(float unscaledDelta) {
    if (isBundlesDownloaded || gameModeManager->CurrentGameMode() != GameModeType::GlobalGame) return false;
    notificationSlowUpdate.ProceedOnFixedUpdate(unscaledDelta);
    return isBundlesDownloaded;
}

GameNotificationParametrs DownloadOffer::Notice(const DownloadStatus& status) {
    constexpr int Priority = 15;
    if (status.isDownloaded) return {iconForNotification, "Complete!", EventContextType::Scene, Priority};
    if (downloadStarted && !status.isFailed) {
        const int percent = static_cast<int>(std::nearbyint(status.progress * 100));
        return {iconForNotification,
                Formatted(localizationManager->Translate("GameModeLoadingKey"), {std::to_string(percent)}),
                EventContextType::Scene, Priority};
    }
    GameNotificationParametrs notice(
        iconForNotification, downloadStarted ? "Download failed!" : DownloadOfferText, [this] { StartDownload(); },
        EventContextType::Scene, {}, Priority);
    notice.ViewParams.ButtonText = downloadStarted ? "RETRY" : "DOWNLOAD";
    return notice;
}

void DownloadOffer::UpdateNotice() {
    const DownloadStatus status = Status(AutoStartDownload::No);
    GameNotificationParametrs notice = Notice(status);
    isBundlesDownloaded = status.isDownloaded;
    if (std::exchange(lastNotice, notice.ViewParams.Text) == notice.ViewParams.Text)
        return;  // it would come to the front
    notice.ID = idForNotification;
    notice.NeedTranslateText = notice.ViewParams.HasButton;
    notice.ViewParams.CanSwipeRemove = notice.RemoveAfterButtonClick = status.isDownloaded;
    gameNotificationsManager->RegisterGameNotification(std::move(notice));
}

}  // namespace Vontra::Zan::Mission::LocationLimiter
