#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/math/Color.h"

namespace Vontra::Zan::Global::GameNotifications {

/// What a row shows.
struct ViewParametrs {
    std::string Icon;
    Color IconColor{0, 0, 0, 0};
    std::string Text, ButtonText;
    bool HasButton = false;
    bool CanSwipeRemove = false;  ///< by the player
};

/// A notice that stays until something is done about it.
struct GameNotificationParametrs {
    static constexpr const char* StandartButtonText = "GET";
    static constexpr int NewId = -1;

    /// One that only informs.
    GameNotificationParametrs(std::string icon, std::string text, EventContextType contextType, int prioriry)
        : ViewParams{std::move(icon), {0, 0, 0, 0}, std::move(text), StandartButtonText, false, true},
          ContextType(contextType),
          Prioriry(prioriry) {}
    /// One with a button.
    GameNotificationParametrs(std::string icon, std::string text, std::function<void()> acceptCallback,
                              EventContextType contextType, std::function<void()> removeCallback, int prioriry)
        : ViewParams{std::move(icon), {0, 0, 0, 0}, std::move(text), StandartButtonText, true, false},
          AcceptCallback(std::move(acceptCallback)),
          RemoveCallback(std::move(removeCallback)),
          ContextType(contextType),
          Prioriry(prioriry) {}

    ViewParametrs ViewParams;
    int ID = NewId;  ///< another notice with this id is replaced
    std::function<void()> AcceptCallback, RemoveCallback;
    EventContextType ContextType;  ///< Scene: it goes with the mission
    int Prioriry;                  ///< higher ones come first
    bool NeedTranslateText = true;
    bool RemoveAfterButtonClick = true;
    bool RemoveAfterLostFocus = false;  ///< once it has been shown large
};

enum class GameNotificationEventStatus { Added, Accepted, Removed, Updated };

struct GameNotificationsChangedEvent : BaseEvent {};
struct GameNotificationsEventParametrs {
    const GameNotificationParametrs& ChangedNotificationParametrs;
    GameNotificationEventStatus Status;
};

class IGameNotificationsManager
    : public virtual IBean,
      public virtual IEventController<GameNotificationsChangedEvent, GameNotificationsEventParametrs> {
public:
    virtual int RegisterGameNotification(GameNotificationParametrs parametrs) = 0;  ///< returns its id
    virtual void AcceptGameNotification(int id) = 0;                                ///< as if its button was pressed
    virtual void RemoveGameNotification(int id) = 0;
    virtual std::vector<GameNotificationParametrs> GetActualNotifications() const = 0;  ///< the oldest first
};

}  // namespace Vontra::Zan::Global::GameNotifications

namespace Vontra {
using namespace Zan::Global::GameNotifications;
}
