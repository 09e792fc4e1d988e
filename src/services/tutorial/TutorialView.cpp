#include <algorithm>

#include "devtools/cheats/ICheatManager.h"
#include "engine/input/Pointer.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Search.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/Shortcut.h"
#include "engine/ui/graphics/Text.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/tutorial/ITutorialGuide.h"
#include "services/tutorial/ITutorialManager.h"
#include "services/tutorial/ITutorialOverlay.h"
#include "services/uipointer/IUIPointerManager.h"

namespace Vontra::Zan::Mission::Tutorial {

namespace {

/// What shows while hints of some kind do.
struct Pointer {
    TutorialPointerType FIELD(PointerType);
    Ref<Object> FIELD(PointerPanel);
    Ref<RectTransform> FIELD(PointerImage);         ///< the frame round the thing; none: most controls aren't drawn
    Ref<RectTransform> FIELD(PlaceForDescription);  ///< beside it, or in it where there is no frame
};

}  // namespace

class TutorialView final : public BaseView, public virtual ITutorialOverlay {
    COMPONENT()

    static constexpr float Margin = 16;  // canvas units, to the end of the screen

    std::vector<Pointer> FIELD(pointers);

    Ref<RectTransform> PART(descriptionPanel);
    Ref<RectTransform> PART(descriptionArrow);
    Ref<Text> PART(descriptionText);
    Ref<Text> PART(descriptionKeys);
    std::vector<Ref<RectTransform>> FIELD(blockers);  ///< four, which keep the pointer from the rest of a menu
    Ref<Object> PART(skipTutorialButton);
    Ref<Object> PART(gameTutorialStageSkipButton);
    Ref<Object> PART(gameTutorialSkipButton);
    Ref<Object> PART(debugSkipButtons);
    Ref<RectTransform> PART(gameTutorialSkips);  ///< as wide as the buttons that show

    Inject<ITutorialManager> tutorialManager;
    Inject<ITutorialGuide> tutorialGuide;
    Inject<ICheatManager> cheatManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IUIPointerManager> uiPointerManager;

    const Pointer* currentPointer = nullptr;
    Ref<RectTransform> target, screen;

    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool CanBeClosedWithBackButton() const override { return false; }
    void Open() override { Show(true); }
    void Close() override {
        if (IsActive()) uiPointerManager->StopShow();
        Show(false);
    }
    void OpenExample() override {
        Open();
        SetPointerArea(Owner(), TutorialPointerType::ForMove);
        SetAreaDescription("", "[Move]");
        ToggleDescription(true);
    }
    void PostResolved() override {
        BaseView::PostResolved();
        screen = FindComponent<RectTransform>(Owner());
    }

    void SetPointerArea(Object& area, TutorialPointerType pointerType) override {
        TogglePointer(false);
        const auto pointer = std::ranges::find(pointers, pointerType, &Pointer::PointerType);
        if (pointer == pointers.end())
            throw std::invalid_argument("Not found tutorial pointer for type '" + ToText(pointerType) + "'.");
        currentPointer = &*pointer;
        target = FindComponentAbove<RectTransform>(area);
        TogglePointer(true);
        Place();
        Button* const button = FindComponent<Button>(area);
        if (button && !FindComponentAbove<Shortcut>(area)) Start(LetEnterWork(button));
    }
    /// Even if what he has just clicked takes the focus back.
    Routine LetEnterWork(Ref<Button> button) {
        co_await NextFrame();
        if (button && IsActive() && button->Owner().IsActiveInHierarchy()) button->TakeFocus();
    }
    void SetAreaDescription(const std::string& description, const std::string& keys) override {
        ToggleDescription(false);  // keys are filled in as it is shown
        descriptionText->SetText(description);
        descriptionKeys->SetText(keys);
        descriptionKeys->Owner().SetActive(!keys.empty());
    }
    void ToggleDescription(bool status) override {
        descriptionPanel->Owner().SetActive(status);
        descriptionArrow->Owner().SetActive(status && currentPointer && currentPointer->PointerImage);
    }
    void TogglePointer(bool status) override {
        if (currentPointer) currentPointer->PointerPanel->SetActive(status);
    }

    // The target may move, and the window may get another size.
    void OnAfterFrame() override { Place(); }
    void Place() {
        if (!currentPointer || !target) return;
        if (currentPointer->PointerImage) SurroundTarget(*currentPointer->PointerImage);
        PlaceDescription();
        PlaceBlockers();
    }
    /// Above, below and on both sides of the target. In the city he is free to do something else.
    void PlaceBlockers() {
        const RectTransform* const frame = currentPointer->PointerImage.Get();
        const bool areNeeded =
            frame && currentPointer->PointerPanel->IsActive() && canvasManager->IsInGlobalView() && !blockers.empty();
        for (const Ref<RectTransform>& each : blockers) each->Owner().SetActive(areNeeded);
        if (!areNeeded) return;
        const auto corners = frame->WorldCorners();
        const Vec2 low = OnScreen(corners[0]), high = OnScreen(corners[2]), end = screen->Size() / 2;
        Cover(*blockers.at(0), {-end.x, high.y}, end);
        Cover(*blockers.at(1), -end, {end.x, low.y});
        Cover(*blockers.at(2), {-end.x, low.y}, {low.x, high.y});
        Cover(*blockers.at(3), {high.x, low.y}, {end.x, high.y});
    }
    static void Cover(RectTransform& rect, Vec2 from, Vec2 to) {
        rect.SetSizeDelta({std::max(to.x - from.x, 0.0f), std::max(to.y - from.y, 0.0f)});
        rect.SetAnchoredPosition((from + to) / 2);
    }
    /// Leads the eye from where he has clicked to where he should.
    void HANDLER(BlockerClicked)(engine::Pointer& pointer) {
        const auto corners = currentPointer->PlaceForDescription->WorldCorners();
        uiPointerManager->ShowPointer(UIPointerType::TripleArrow, Pose(),
                                      screen->GetCanvas()->Root().ScreenToWorld(pointer.position),
                                      (corners[0] + corners[2]) / 2);
    }
    /// It may lie on another canvas, with units of its own.
    void SurroundTarget(RectTransform& frame) {
        const Canvas &theirs = target->GetCanvas()->Root(), &ours = frame.GetCanvas()->Root();
        const auto corners = target->WorldCorners();
        const Vec2 low = theirs.WorldToScreen(corners[0]), high = theirs.WorldToScreen(corners[2]);
        frame.SetSizeDelta((high - low) / ours.ScaleFactor());
        frame.Pose().SetPosition(ours.ScreenToWorld((low + high) / 2));
    }
    void PlaceDescription() {
        const Area place = OnScreen(*currentPointer->PlaceForDescription);
        if (currentPointer->PointerImage) {
            PlaceArrow(OnScreen(*currentPointer->PointerImage));
            PlaceBeside(place);
        } else {
            descriptionPanel->SetAnchoredPosition(place.middle);
        }
        PlaceSkipButton(place.middle.y > 0 ? -1.0f : 1.0f);
    }
    /// Above or below the text, away from the frame: what he may want to see isn't covered in two places.
    void PlaceSkipButton(float up) {
        constexpr float Gap = 14;  // canvas units, for the button's key
        RectTransform& button = *FindComponent<RectTransform>(*skipTutorialButton);
        const Vec2 text = descriptionPanel->AnchoredPosition(), room = (descriptionPanel->Size() - button.Size()) / 2;
        button.SetAnchoredPosition({text.x - room.x, text.y + up * (room.y + button.Size().y + Gap)});
    }
    /// In canvas units from its middle.
    Vec2 OnScreen(Vec3 point) const {
        const Vec3 local = Pose().PointToLocal(point);
        return Vec2(local.x, local.y) - screen->Local().Center();
    }
    struct Area {
        Vec2 middle, size;
        /// Towards the middle of the screen.
        Vec2 Side() const { return {middle.x > 0 ? -1.0f : 1.0f, middle.y > 0 ? -1.0f : 1.0f}; }
        Vec2 Corner() const { return middle + Side() * size / 2; }
    };
    Area OnScreen(const RectTransform& rect) const {
        const auto corners = rect.WorldCorners();
        const Vec2 low = OnScreen(corners[0]), high = OnScreen(corners[2]);
        return {(low + high) / 2, high - low};
    }
    void PlaceArrow(const Area& frame) {
        const Vec2 side = frame.Side();
        descriptionArrow->SetAnchoredPosition(frame.Corner() + side * descriptionArrow->Size() / 2);
        descriptionArrow->Pose().SetUp({-side.x, -side.y, 0});
    }
    /// With room for the arrow between the place and the text.
    void PlaceBeside(const Area& place) {
        const Vec2 side = place.Side(), panel = descriptionPanel->Size();
        const Vec2 wanted = place.Corner() + side * (descriptionArrow->Size() + panel / 2);
        const Vec2 room = (screen->Size() - panel) / 2 - Vec2(Margin, Margin);
        descriptionPanel->SetAnchoredPosition(
            {std::clamp(wanted.x, -room.x, room.x), std::clamp(wanted.y, -room.y, room.y)});
    }

    void ToggleSkipTutorialButton(bool status) override { skipTutorialButton->SetActive(status); }
    void ToggleGameTutorialStageSkipButton(bool status) override { gameTutorialStageSkipButton->SetActive(status); }
    void ToggleGameTutorialSkipButton(bool status) override { gameTutorialSkipButton->SetActive(status); }
    void ToggleDebugGameTutorialSkipButton(bool status) override { debugSkipButtons->SetActive(status); }
    const RectTransform* GetGameTutorialSkips() const override {
        return IsActive() && gameTutorialSkips->Size().x > 0 ? gameTutorialSkips.Get() : nullptr;
    }

    void HANDLER(SkipTutorialClick)() { tutorialGuide->SkipTutorial(); }
    void HANDLER(StageSkipClick)() { tutorialGuide->SkipGameTutorialStage(); }
    void HANDLER(GameSkipClick)() { tutorialManager->SkipGameTutorial(); }
    void HANDLER(DebugSkipButtonClick)(bool all) {
        if (!cheatManager->IsCheatActive()) return;
        all ? tutorialManager->SkipGameTutorial() : tutorialGuide->SkipGameTutorialStage();
    }
};

}  // namespace Vontra::Zan::Mission::Tutorial
