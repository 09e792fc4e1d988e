#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "player/weaponselector/IWeaponSelectorUIController.h"
#include "player/weaponselector/WeaponItem.h"
#include "services/panelmanager/BaseView.h"

namespace Vontra::Zan::Mission::WeaponSelector {

class WeaponSelectorView final : public BaseView, public virtual IWeaponSelectorView {
    COMPONENT()

    Inject<IWeaponSelectorUIController> controller;

    Ref<Object> PART(items);  // its children are the places
    Vec2 FIELD(radius, Vec2(290, 200), "canvas units");

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*controller; }

    void ShowItems(int count) override {
        for (Object* const item : items->Children()) {
            const int place = item->SiblingIndex();
            const float angle = 2 * Pi * static_cast<float>(place) / static_cast<float>(std::max(1, count));
            FindComponent<RectTransform>(*item)->SetAnchoredPosition(Vec2(std::sin(angle), std::cos(angle)) * radius);
            item->SetActive(place < count);
        }
    }

    int GetSelectorItemsCount() const override { return static_cast<int>(items->Children().size()); }
    void RepaintSelectorItem(int index, const WeaponSelectorViewInfo& viewInfo, bool canChange) override {
        Object& item = *items->Children()[index];
        FindComponent<WeaponItem>(item)->Paint(viewInfo, canChange);
        if (viewInfo.IsSelected) FindComponent<Button>(item)->TakeFocus();
    }

    void HANDLER(ShopClicked)() {
        Close();
        controller->ShopButtonClick();
    }
    void HANDLER(CloseClicked)() { Close(); }
};

}  // namespace Vontra::Zan::Mission::WeaponSelector
