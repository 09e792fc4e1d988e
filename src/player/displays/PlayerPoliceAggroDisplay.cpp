#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Image.h"
#include "npc/police/IPoliceManager.h"

namespace Vontra::Zan::Mission::Player {

/// A star for each degree to which the police want the player; its children are
/// the stars. While they have lost him, the stars change between red and blue.
class PlayerPoliceAggroDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IPoliceManager> policeManager;

    Color FIELD(wantedColor, Color::Hex(0xff4a45));
    Color FIELD(searchedColor, Color::Hex(0x4db3ff));
    float FIELD(blinkPeriod, 0.4f, "s");

    bool isBlinking = false;

    void PostResolved() override {
        Show(policeManager->CurrentCriminalStars());
        policeManager->AddListener<PoliceStarsChangeEvent>(On<&PlayerPoliceAggroDisplay::OnStarsChange>(this));
        policeManager->AddListener<PolicePlayerInSearchRadiusEvent>(On<&PlayerPoliceAggroDisplay::OnSearch>(this));
    }
    void OnStarsChange(const PoliceEventParametrs& parameters) { Show(parameters.CurrentStars); }
    void Show(int stars) {
        for (Object* const star : Owner().Children()) star->SetActive(star->SiblingIndex() < stars);
    }
    void OnSearch(const PoliceEventParametrs& parameters) {
        isBlinking = !parameters.PlayerInSearchRadius;
        Paint(wantedColor);
    }

    void OnFrame() override {
        if (!isBlinking) return;
        Paint(std::fmod(GetTime().Now(), 2 * blinkPeriod) < blinkPeriod ? wantedColor : searchedColor);
    }
    void Paint(Color color) {
        for (Object* const star : Owner().Children()) FindComponent<Image>(*star)->SetColor(color);
    }
};

}  // namespace Vontra::Zan::Mission::Player
