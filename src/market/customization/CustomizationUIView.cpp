#include "engine/objects/World.h"
#include "engine/ui/Handler.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "market/customization/Customization.h"
#include "market/customization/ICustomizationUIController.h"
#include "market/customization/ICustomizationUIView.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/sound/IChannelManager.h"
#include "services/uicamera/IUICameraManager.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::Market {

using Sound::IChannelManager;

/// A face, or a mark on the map.
class CustomizationChoice final : public Component {
    COMPONENT()
    Ref<Image> PART(icon);
    std::function<void()> onClick;

    void HANDLER(Clicked)() {
        const auto action = onClick;  // it repaints this row
        action();
    }

public:
    void Repaint(const CustomizationInfo& info, bool isChosen, std::function<void()> action) {
        icon->SetDrawing(info.Icon);
        onClick = std::move(action);
        FindComponent<Panel>(Owner())->SetChosen(isChosen);
        if (isChosen) FindComponent<Button>(Owner())->TakeFocus();
    }
};

/// A new player can't pass by it.
class CustomizationUIView final : public BaseView, public virtual ICustomizationUIView {
    COMPONENT()

    Inject<ICustomizationUIController> controller;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IMarketModelPreviewManager> marketModelPreviewManager;
    Inject<IUICameraManager> uiCameraManager;
    Inject<ISoundManager> soundManager;

    Ref<Text> PART(title);
    Ref<Object> PART(back);
    Ref<Rows> PART(content);
    Ref<Text> PART(typeTitle);
    Ref<Object> PART(descriptionContainer);
    Ref<Text> PART(typeDescription);
    Ref<Button> PART(select);
    Ref<Object> PART(preview);
    Ref<Image> PART(previewImage);

    std::vector<CustomizationInfo> buttons;
    std::function<void(const CustomizationInfo&)> onClick;
    int musicID = ISoundManager::NoPlayback;

    ViewType GetViewType() const override { return ViewType::Content; }
    IUIController* GetCurrentController() override { return &*controller; }
    bool CanBeClosedWithBackButton() const override { return false; }
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPreferenceManager, ILocalizationManager, IChannelManager>();  // the menu begins with it
    }

    void Open() override {
        BaseView::Open();
        menuToolbarView->Close();
        uiCameraManager->EnableBackground(false);
        marketModelPreviewManager->StopShow();  // no counter hides him on his street
        marketModelPreviewManager->ResetMannequin();
        musicID = soundManager->Play("Music/MenuMusic");
    }
    void Close() override {
        BaseView::Close();
        soundManager->Stop(std::exchange(musicID, ISoundManager::NoPlayback));
        marketModelPreviewManager->StopShow();
        uiCameraManager->EnableBackground(true);
    }

    void Init(const std::string& titleText, PreviewType previewType, bool canGoBack) override {
        title->SetText(titleText);
        back->SetActive(canGoBack);
        GetWorld().Get<Widgets>().GetPointerEvents().Renew(select->Owner());
        if (previewType != PreviewType::None) preview->SetActive(previewType == PreviewType::Image);
    }
    void CreateButtons(const std::vector<CustomizationInfo>& infos,
                       const std::function<void(const CustomizationInfo&)>& action) override {
        buttons = infos;
        onClick = action;
    }
    void UpdateView(const CustomizationInfo& chosen, PreviewType previewType) override {
        typeTitle->SetText(chosen.Title);
        typeDescription->SetText(chosen.Description);
        descriptionContainer->SetActive(!chosen.Description.empty());
        content->Show<CustomizationChoice>(buttons, [&](CustomizationChoice& row, const CustomizationInfo& info) {
            const bool isChosen = info.Type == chosen.Type;
            row.Repaint(info, isChosen, [this, &info, isChosen] { isChosen ? select->TakeFocus() : onClick(info); });
        });
        if (previewType == PreviewType::Image) previewImage->SetDrawing(chosen.Icon);
        if (previewType == PreviewType::Mannequin) marketModelPreviewManager->ResetMannequin();
    }

    void HANDLER(OnSelectButtonClick)() { controller->OnSelectButtonClick(); }
    void HANDLER(OnBackButtonClick)() { controller->OnBackButtonClick(); }
};

}  // namespace Vontra::Zan::Global::Market
