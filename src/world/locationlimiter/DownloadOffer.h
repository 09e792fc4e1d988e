#pragma once

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/networkresources/INetworkResourcesManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// Gets the player to fetch the rest of the city: asks him at its borders, and reports in his notices.
class DownloadOffer {
public:
    /// `icon`: of the notices.
    void Start(const std::string& icon);
    /// Once a frame; true when all has just arrived.
    bool Proceed(float unscaledDelta);
    /// He stands before a closed part of the city.
    void Ask(double now);

    bool IsAllHere() const { return isBundlesDownloaded; }

private:
    DownloadStatus Status(AutoStartDownload autoStart);
    void StartDownload();
    GameNotificationParametrs Notice(const DownloadStatus& status);
    void UpdateNotice();

    Inject<INetworkResourcesManager> networkResourcesManager;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<IYesNoView> yesNoView;
    Inject<IRuntimeGeneratorID> idGenerator;

    std::string iconForNotification;
    int idForNotification = -1;
    bool downloadStarted = false, isBundlesDownloaded = false;
    std::string lastNotice;                                        // its text
    double lastOfferTime = -1e9;                                   // s
    static constexpr float NotificationSlowUpdatePeriod = 0.627f;  // s
    SlowUpdateProc notificationSlowUpdate{[this] { UpdateNotice(); }, NotificationSlowUpdatePeriod};
};

}  // namespace Vontra::Zan::Mission::LocationLimiter
