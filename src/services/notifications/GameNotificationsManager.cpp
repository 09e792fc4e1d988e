#include <algorithm>

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/notifications/IGameNotificationsManager.h"

namespace Vontra::Zan::Global::GameNotifications {

class GameNotificationsManager final : public Component,
                                       public virtual IGameNotificationsManager,
                                       public virtual IPostResolved {
    COMPONENT()

    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ILoadSceneManager> loadSceneManager;

    static constexpr size_t MaxNotificationsCount = 100;

    std::vector<GameNotificationParametrs> notificationsParametrs;  // the oldest first

    const TypeList* PostResolveDependency() const override { return Dependencies<ILoadSceneManager>(); }
    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&GameNotificationsManager::SceneUnload>(this));
    }
    /// What lies behind such a notice is gone, so nobody is asked.
    void SceneUnload(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        if (!scene || scene->sceneType != SceneType::Mission) return;
        std::erase_if(notificationsParametrs,
                      [](const auto& each) { return each.ContextType == EventContextType::Scene; });
    }

    auto Find(int id) { return std::ranges::find(notificationsParametrs, id, &GameNotificationParametrs::ID); }
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return notificationsParametrs; }

    int RegisterGameNotification(GameNotificationParametrs parametrs) override {
        if (parametrs.ID == GameNotificationParametrs::NewId) parametrs.ID = runtimeGeneratorID->GetUniqueID();
        const auto known = Find(parametrs.ID);
        const bool isKnown = known != notificationsParametrs.end();
        if (isKnown) {
            *known = parametrs;
        } else {
            notificationsParametrs.push_back(parametrs);
        }
        ClampNotifiactions();
        const bool isStillThere = Find(parametrs.ID) != notificationsParametrs.end();
        if (isStillThere) Raise(parametrs, isKnown ? Status::Updated : Status::Added);
        return parametrs.ID;
    }
    /// Those that the player could remove himself go first, then the oldest.
    void ClampNotifiactions() {
        while (notificationsParametrs.size() > MaxNotificationsCount) {
            const auto removable = std::ranges::find_if(
                notificationsParametrs, [](const auto& each) { return each.ViewParams.CanSwipeRemove; });
            const bool hasRemovable = removable != notificationsParametrs.end();
            RemoveGameNotification(hasRemovable ? removable->ID : notificationsParametrs.front().ID);
        }
    }

    // Callbacks may change the list, so each works on a copy.

    void AcceptGameNotification(int id) override {
        const auto found = Find(id);
        if (found == notificationsParametrs.end()) return;
        const GameNotificationParametrs accepted = *found;
        if (accepted.AcceptCallback) accepted.AcceptCallback();
        Raise(accepted, Status::Accepted);
        if (accepted.RemoveAfterButtonClick) RemoveGameNotification(id);
    }
    void RemoveGameNotification(int id) override {
        const auto found = Find(id);
        if (found == notificationsParametrs.end()) return;
        const GameNotificationParametrs removed = std::move(*found);
        notificationsParametrs.erase(found);
        if (removed.RemoveCallback) removed.RemoveCallback();
        Raise(removed, Status::Removed);
    }

    using Status = GameNotificationEventStatus;
    void Raise(const GameNotificationParametrs& changed, Status status) {
        RaiseEvent<GameNotificationsChangedEvent>({changed, status});
    }
};

}  // namespace Vontra::Zan::Global::GameNotifications
