#include <algorithm>

#include "core/Manager.h"
#include "core/chance/Pick.h"
#include "engine/math/Scalar.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/loading/ILoadingView.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Global::Loading {

namespace {

/// Drawings for one scene.
struct SpecificBackgroundsPack {
    std::string FIELD(SceneName, "", "LocationSceneNames");
    std::vector<std::string> FIELD(Backgrounds);
};

}  // namespace

/// The bar creeps on by time alone, also while the game is paused: how far a load is, nobody can say.
class LoadingView final : public Component, public virtual ILoadingView {
    COMPONENT()

    Inject<ILocalizationManager> localizationManager;
    Inject<Random> random;

    std::vector<std::string> FIELD(hintKeys, {"Hint1", "Hint2", "Hint3", "Hint4", "Hint5", "Hint6", "Hint7", "Hint8",
                                              "Hint9", "Hint10", "Hint11"});
    std::vector<std::string> FIELD(backgroundTextures);  // drawings for all other scenes
    std::vector<SpecificBackgroundsPack> FIELD(specificBackgroundsPacks);

    Ref<Image> PART(backgroundImage);
    Ref<Slider> PART(loadingSlider);
    Ref<Text> PART(loadingPercentText);
    Ref<Text> PART(hintText);

    static constexpr float ProgressTime = 30;  // s, until it is nearly full

    bool isOpened = false;
    int displayedValue = 0;   // %
    float progressTimer = 0;  // s since it was opened

    void Open() override { Open(std::string()); }
    void Open(const std::string& sceneName) override {
        if (isOpened) return;
        isOpened = true;
        progressTimer = 0;
        Show(2);
        hintText->SetText(localizationManager->Translate(*RandomElement(hintKeys, *random)));
        if (const auto* picture = RandomElement(BackgroundsFor(sceneName), *random))
            backgroundImage->SetDrawing(*picture);
        Owner().SetActive(true);
    }
    const std::vector<std::string>& BackgroundsFor(const std::string& sceneName) const {
        for (const SpecificBackgroundsPack& pack : specificBackgroundsPacks) {
            if (pack.SceneName == sceneName) return pack.Backgrounds;
        }
        return backgroundTextures;
    }

    void OnFrame() override {
        if (!isOpened) return;
        const float rest = static_cast<float>(99 - displayedValue);
        Show(displayedValue + static_cast<int>(rest * Clamp01(progressTimer / ProgressTime)));
        progressTimer += GetTime().UnscaledDelta();
    }
    void Show(int percent) {
        displayedValue = percent;
        loadingSlider->SetValue(static_cast<float>(percent));
        loadingPercentText->SetText(std::to_string(percent) + "%");
    }

    void Close() override {
        isOpened = false;
        Show(100);
        After(
            0.1f, [this] { Owner().SetActive(isOpened); }, Clock::Unscaled);
    }

    // It is no part of any canvas's screens.
    bool IsActive() const override { return isOpened; }
    ViewType GetViewType() const override { return ViewType::Content; }
    Object& GetGameObject() override { return Owner(); }
    IUIController* GetCurrentController() override { return nullptr; }
    bool IsOverlapFocus() const override { return true; }
    bool CanBeClosedWithBackButton() const override { return false; }
    void OnFocus() override {}
    void OnFocusLost() override {}
    void ResetInputCallers() override {}
    void ClosedByBackButton() override {}
};

}  // namespace Vontra::Zan::Global::Loading
