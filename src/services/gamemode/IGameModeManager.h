#pragma once

#include <string>

#include "core/container/Bean.h"
#include "services/networkresources/DownloadStatus.h"

namespace Vontra::Zan::Global::GameMode {

/// The modes that the game knows. Those with scenes stand in data/databases/Scenes.json5.
namespace GameModeType {
inline constexpr const char* None = "None";
inline constexpr const char* Tutorial = "Tutorial";
inline constexpr const char* GlobalGame = "GlobalGame";
inline constexpr const char* AssaultMission = "Mission/Assault";
inline constexpr const char* ArenaBoss1 = "Mission/Arena/Boss1";
inline constexpr const char* ExternalQuest0 = "Mission/External/Quest0";
}  // namespace GameModeType

/// A mode is a mission with its location. Modes without scenes throw.
class IGameModeManager : public virtual IBean {
public:
    /// From the menu into the tutorial, or past it.
    virtual void ContinueGame() = 0;
    /// None: back to the menu.
    virtual void RunGameMode(const std::string& modeType) = 0;
    virtual const std::string& CurrentGameMode() const = 0;

    virtual bool IsGameModeReady(const std::string& modeType) = 0;  ///< all of it is on this machine
    virtual DownloadStatus GetGameModeDownloadStatus(const std::string& modeType, AutoStartDownload autoStart) = 0;
};

}  // namespace Vontra::Zan::Global::GameMode

namespace Vontra {
using namespace Zan::Global::GameMode;
}
