/*
 * Shows the player's money, gems and skill points above the menu and plays its music while open.
 * The amounts are read once in Open, so a change made later appears at the next opening. Its
 * buttons hand over to the panel manager, the home screen or the scene view, while MainMenu
 * decides which of the first two can be seen.
 */
#include "core/numbers/FormatNumber.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/Text.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/sound/IChannelManager.h"
#include "services/storage/IStorageManager.h"
#include "ui/menu/IMainUIView.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::StandIns {

using Zan::Global::Sound::IChannelManager;

/// The ways through the menu, and what the player owns. There is nothing to buy yet.
class MenuToolbar final : public BaseView, public virtual IMenuToolbarView {
    COMPONENT()

    Inject<ICanvasManager> canvasManager;
    Inject<IMainUIView> mainUIView;
    Inject<IStorageManager> storageManager;
    Inject<ISoundManager> soundManager;

    Ref<Object> PART(backButton);
    Ref<Object> PART(homeButton);
    Ref<Text> PART(money);
    Ref<Text> PART(gems);
    Ref<Text> PART(skillPoints);

    // Links Open to Close: it holds what Play returned, so that Close stops this very playback.
    // Until the first Open it is NoPlayback.
    int music = ISoundManager::NoPlayback;

    ViewType GetViewType() const override { return ViewType::Toolbar; }
    const TypeList* PostResolveDependency() const override {
        // Open reads the storage and starts the music at once, so both of these are named as
        // dependencies.
        return Dependencies<IStorageManager, IChannelManager>();  // it opens as soon as the menu starts
    }

    void Open() override {
        BaseView::Open();
        money->SetText(FormatNumber(storageManager->Money()));
        gems->SetText(FormatNumber(storageManager->Gems()));
        skillPoints->SetText(FormatNumber(storageManager->SkillPoints()));
        music = soundManager->Play("Music/MenuMusic");
    }
    void Close() override {
        BaseView::Close();
        soundManager->Stop(music);
    }

    // MainMenu sets this and the back button together: both off at home, both on when it closes.
    void SetGoToMenuButtonStatus(bool status) override { homeButton->SetActive(status); }
    void ToggleBackButtonStatus(bool status) override { backButton->SetActive(status); }
    void ChangeOpenMoneyIAPButton(bool) override {}
    void ChangeOpenGemsIAPButton(bool) override {}
    void RewardVisualize(const std::string&, Object*, RewardType, bool, Object*) override {}
    void InternetConnection(bool) override {}
    void AddPlayActionHandler(IToolbarPlayActionHandler&) override {}
    void RemovePlayActionHandler(IToolbarPlayActionHandler&) override {}

    // The panel manager finds out what going back means, so the toolbar needn't know which screen
    // is open.
    void HANDLER(BackClicked)() { panelManager->TryProcessBackButtonClick(CanSwitchCanvas::Yes); }
    // Opening the home screen comes back to this toolbar: MainMenu's Open switches off both the
    // home and the back button.
    void HANDLER(HomeClicked)() { mainUIView->Open(); }
    void HANDLER(PlayClicked)() { canvasManager->OpenSceneView(); }
};

}  // namespace Vontra::StandIns
