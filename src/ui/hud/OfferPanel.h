#pragma once

#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/OfferToPlayer.h"

namespace Vontra::Zan::Mission::Hud {

/// Something that the player can start where he stands.
class OfferPanel final : public Component, public virtual IBean {
    COMPONENT()
public:
    void Open(const OfferToPlayer& offer) {
        icon->SetDrawing(offer.Icon);
        icon->SetColor(offer.SpecialBackColor);
        requiredItem->Owner().SetActive(!offer.RequiredItemIcon.empty());
        requiredItem->SetDrawing(offer.RequiredItemIcon);
        offerName->SetText(offer.Name);
        description->SetText(offer.Description);
        button->SetText(
            localizationManager->Translate(offer.SpecialButtonTextKey.empty() ? "START" : offer.SpecialButtonTextKey));
        stars->SetActive(offer.BestStars >= 0);
        for (Object* const star : stars->Children()) {
            FindComponent<Image>(*star)->SetAlpha(star->SiblingIndex() < offer.BestStars ? 1 : 0.25f);
        }
        Owner().SetActive(true);
    }

private:
    Inject<ILocalizationManager> localizationManager;

    Ref<Image> PART(icon);
    Ref<Image> PART(requiredItem);
    Ref<Text> PART(offerName);
    Ref<Text> PART(description);
    Ref<Text> PART(button);
    Ref<Object> PART(stars);
};

}  // namespace Vontra::Zan::Mission::Hud
