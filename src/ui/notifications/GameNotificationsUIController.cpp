#include <algorithm>
#include <deque>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "ui/notifications/IGameNotificationsSubView.h"
#include "ui/notifications/IGameNotificationsUIController.h"

namespace Vontra::Zan::Global::GameNotifications {

/// The menu has one, and so has each mission. It follows the notices while its view has the focus.
class GameNotificationsUIController final : public Component,
                                            public virtual IGameNotificationsUIController,
                                            public virtual IPostResolved {
    COMPONENT()

    Inject<IGameNotificationsSubView> view;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IGameMechanicManager> gameMechanicManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ITutorialManager> tutorialManager;

    static constexpr float NewNotificationFocusTime = 3;  // s
    static constexpr int Nothing = IGameNotificationsSubView::NoItem;
    static constexpr int NoId = GameNotificationParametrs::NewId;

    std::vector<GameNotificationParametrs> showedParametrs;  // as they are shown
    int currentSmallNotificationIndex = Nothing;
    bool inFocus = false, missesSome = false;
    bool isCovered = false;  // something else is told in its place

    // The notice that has just come or changed is on the strip for a while. One that only passes by isn't interrupted.
    int focusNotificationID = NoId;
    double startFocusOnNotificationTime = 0;  // s, unscaled
    std::deque<int> waitingIDs;               // came meanwhile

    const TypeList* PostResolveDependency() const override { return Dependencies<IGameNotificationsSubView>(); }
    void PostResolved() override {
        localizationManager->AddListener<LanguageChangedEvent>(On<&GameNotificationsUIController::Repaint>(this));
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&GameNotificationsUIController::OnSceneUnload>(this));
        view->SetFocusFill(-1);
    }
    /// Notices of the mission go without a word.
    void OnSceneUnload() { missesSome = inFocus; }

    void OnFocus() override {
        inFocus = true;
        gameNotificationsManager->AddListener<GameNotificationsChangedEvent>(
            On<&GameNotificationsUIController::GameNotificationChanged>(this));
        showedParametrs = gameNotificationsManager->GetActualNotifications();
        Sort();
        for (int i = 0; i < Count(); ++i) view->AddViewItem(i, GetLocallizedViewParametrs(i));
        ShowInStrip(0);
        // What only passes by may have come while nobody looked: it would stay for ever.
        for (const GameNotificationParametrs& each : gameNotificationsManager->GetActualNotifications()) {
            if (each.RemoveAfterLostFocus) Present(each.ID);
        }
    }
    void OnFocusLost() override {
        gameNotificationsManager->RemoveListener<GameNotificationsChangedEvent>(
            On<&GameNotificationsUIController::GameNotificationChanged>(this));
        waitingIDs.clear();
        ResetFocusOnNotification();
        for (int i = Count(); i-- > 0;) view->RemoveViewItem(i);
        showedParametrs.clear();
        currentSmallNotificationIndex = Nothing;
        inFocus = missesSome = false;
    }
    bool IsMechanicActive() const { return gameMechanicManager->GetMechanicState(GameMechanicType::Notifications); }
    void SetNotificationsEnable(bool enable) override { isCovered = !enable; }

    // The list

    int Count() const { return static_cast<int>(showedParametrs.size()); }
    int IndexOf(int id) const {
        const auto found = std::ranges::find(showedParametrs, id, &GameNotificationParametrs::ID);
        return found == showedParametrs.end() ? Nothing : static_cast<int>(found - showedParametrs.begin());
    }
    void Sort() { std::ranges::stable_sort(showedParametrs, std::greater(), &GameNotificationParametrs::Prioriry); }
    void Repaint() {
        for (int i = 0; i < Count(); ++i) view->UpdateViewItem(i, GetLocallizedViewParametrs(i));
        RefreshStrip();
    }
    ViewParametrs GetLocallizedViewParametrs(int index) const {
        const GameNotificationParametrs& notice = showedParametrs[index];
        ViewParametrs translated = notice.ViewParams;
        if (notice.NeedTranslateText) translated.Text = localizationManager->Translate(translated.Text);
        translated.ButtonText = localizationManager->Translate(translated.ButtonText);
        return translated;
    }

    void GameNotificationChanged(const GameNotificationsEventParametrs& parameters) {
        const GameNotificationParametrs& changed = parameters.ChangedNotificationParametrs;
        switch (parameters.Status) {
            case GameNotificationEventStatus::Added:
                return Add(changed);
            case GameNotificationEventStatus::Updated:
                return Update(changed);
            case GameNotificationEventStatus::Removed:
                return Remove(changed.ID);
            case GameNotificationEventStatus::Accepted:
                return;
        }
    }
    void Add(const GameNotificationParametrs& added) {
        showedParametrs.push_back(added);
        view->AddViewItem(Count() - 1, GetLocallizedViewParametrs(Count() - 1));
        Sort();
        const bool isFirst = currentSmallNotificationIndex == Nothing;
        if (isFirst || IndexOf(added.ID) <= currentSmallNotificationIndex) ++currentSmallNotificationIndex;
        Repaint();
        Present(added.ID);
    }
    void Update(const GameNotificationParametrs& updated) {
        const int index = IndexOf(updated.ID);
        if (index == Nothing) return;
        showedParametrs[index] = updated;
        Sort();
        Repaint();
        Present(updated.ID);
    }
    void Remove(int id) {
        const int index = IndexOf(id);
        if (index == Nothing) return;
        view->RemoveViewItem(index);
        showedParametrs.erase(showedParametrs.begin() + index);
        if (index <= currentSmallNotificationIndex) --currentSmallNotificationIndex;
        if (id == focusNotificationID) ResetFocusOnNotification();
        ShowInStrip(currentSmallNotificationIndex);
        if (showedParametrs.empty()) view->CloseBigMode();
    }

    // The strip

    void ShowInStrip(int index) {
        currentSmallNotificationIndex = showedParametrs.empty() ? Nothing : Clamp(index, 0, Count() - 1);
        RefreshStrip();
    }
    void RefreshStrip() {
        const int focused = focusNotificationID == NoId ? Nothing : IndexOf(focusNotificationID);
        const int shown = focused == Nothing ? currentSmallNotificationIndex : focused;
        if (shown == Nothing) return view->UpdateSmallView(false, Nothing, {}, false, false);
        view->UpdateSmallView(true, shown, GetLocallizedViewParametrs(shown), currentSmallNotificationIndex > 0,
                              currentSmallNotificationIndex != Count() - 1);
    }
    void ChangeNotificationClicked(bool toNext) override {
        ResetFocusOnNotification();
        ShowInStrip(currentSmallNotificationIndex + (toNext ? 1 : -1));
    }

    void Present(int id) {
        waitingIDs.push_back(id);
        PresentNext();
    }
    void PresentNext() {
        while (!waitingIDs.empty() && (!IsPassing(focusNotificationID) || waitingIDs.front() == focusNotificationID)) {
            const int id = waitingIDs.front();
            waitingIDs.pop_front();
            if (IndexOf(id) != Nothing) StartFocusOnNewNotification(id);
        }
    }
    bool IsPassing(int id) const {
        const int index = IndexOf(id);
        return index != Nothing && showedParametrs[index].RemoveAfterLostFocus;
    }
    void StartFocusOnNewNotification(int id) {
        if (id != focusNotificationID) ResetFocusOnNotification();  // it may remove the one that loses the focus
        focusNotificationID = id;
        startFocusOnNotificationTime = GetTime().UnscaledNow();
        RefreshStrip();
        view->AnimateSmalView();
    }
    void ResetFocusOnNotification() {
        const int id = std::exchange(focusNotificationID, NoId);
        if (id == NoId) return;
        view->SetFocusFill(-1);
        ShowInStrip(0);
        if (IsPassing(id)) gameNotificationsManager->RemoveGameNotification(id);
    }
    void OnFrame() override {
        const bool isSeen = !isCovered && IsMechanicActive() && !tutorialManager->IsTutorialActive();
        view->SetEnable(isSeen);
        if (missesSome) {
            OnFocusLost();
            OnFocus();
        }
        PresentNext();
        if (focusNotificationID == NoId) return;
        if (!isSeen) startFocusOnNotificationTime += GetTime().UnscaledDelta();
        const double elapsed = GetTime().UnscaledNow() - startFocusOnNotificationTime;
        if (elapsed > NewNotificationFocusTime) return ResetFocusOnNotification();
        view->SetFocusFill(1 - static_cast<float>(elapsed) / NewNotificationFocusTime);
    }

    // What the player does

    void NotificationButtonClicked(int index) override {
        if (showedParametrs.empty()) return;
        gameNotificationsManager->AcceptGameNotification(showedParametrs[Clamp(index, 0, Count() - 1)].ID);
    }
    void RemoveNotification(int index) override {
        if (index < 0 || index >= Count()) return;
        const int id = showedParametrs[index].ID;
        if (index == currentSmallNotificationIndex) ShowInStrip(index + 1);  // what follows takes its place
        gameNotificationsManager->RemoveGameNotification(id);
    }
};

}  // namespace Vontra::Zan::Global::GameNotifications
