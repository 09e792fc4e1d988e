#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/IYouDiedView.h"

namespace Vontra::Zan::Mission::Hud {

class YouDiedView final : public BaseView, public virtual IYouDiedView {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;

    std::string FIELD(messageKey, "", "Text");
    std::string FIELD(arrestKey, "", "Text");
    std::vector<Ref<Text>> FIELD(youDiedTexts);

    ViewType GetViewType() const override { return ViewType::Content; }
    bool CanBeClosedWithBackButton() const override { return false; }
    void Open() override { OpenWith(messageKey); }
    void OpenForArrest() override { OpenWith(arrestKey); }
    void OpenWith(const std::string& key) {
        BaseView::Open();
        for (const Ref<Text>& text : youDiedTexts) text->SetText(localizationManager->Translate(key));
    }
};

}  // namespace Vontra::Zan::Mission::Hud
