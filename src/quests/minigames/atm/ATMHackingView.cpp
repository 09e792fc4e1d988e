#include <cmath>
#include <cstdio>

#include "core/pool/IPoolManager.h"
#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/ui/events/PointerHandlers.h"
#include "player/input/IInputManager.h"
#include "quests/minigames/atm/IATMHackingUIController.h"
#include "quests/minigames/atm/IATMHackingView.h"
#include "services/panelmanager/Screen.h"

namespace Vontra::Zan::Mission::ATMHackingUI {

/// A line, and a handle that a finger drags along it. Keys and sticks push it, and need not hold it.
class ATMHackingView final : public BaseView, public virtual IATMHackingView, public PressHandler, public DragHandler {
    COMPONENT()
    Template FIELD(lineTemplate);
    Template FIELD(pointTemplate);
    float FIELD(keySpeed, 300, "canvas units/s", {1, 1e4});

    Ref<Text> PART(timeText);
    Ref<RectTransform> PART(movableHandle);
    Ref<RectTransform> PART(schemeContainer);
    Ref<Object> PART(drawnScheme);
    Ref<RectTransform> PART(goal);

    Inject<IATMHackingUIController> atmHackingUIController;
    Inject<IInputManager> inputManager;
    Inject<IPoolManager> poolManager;

    std::vector<Ref<RectTransform>> drawn;
    bool isDrag = false;
    int dragId = 0;
    Vec2 startPosition, keyInput;

    ViewType GetViewType() const override { return ViewType::PopUp; }
    IUIController* GetCurrentController() override { return &*atmHackingUIController; }

    void PostResolved() override {
        BaseView::PostResolved();
        inputManager->SubscribeToInputEvent(InputType::HorizontalMove, On<&ATMHackingView::OnHorizontal>(this));
        inputManager->SubscribeToInputEvent(InputType::VerticalMove, On<&ATMHackingView::OnVertical>(this));
    }
    void Open() override {
        BaseView::Open();
        isDrag = false;
        keyInput = {};
    }
    void OpenExample() override {
        atmHackingUIController->SetScheme({{40, 40}, {40, 260}, {300, 260}, {300, 80}, {620, 80}});
        Open();
    }

    float Width() const override { return schemeContainer->Size().x; }
    float Height() const override { return schemeContainer->Size().y; }
    void SetTime(int time) override {
        char text[32];
        std::snprintf(text, sizeof text, "%02d:%02d", time / 60, time % 60);
        timeText->SetText(text);
    }

    void CreateGraphicScheme(const std::vector<Vec2>& scheme, float width) override {
        for (size_t i = 0; i < scheme.size(); ++i) {
            Draw(pointTemplate, scheme[i], {width, width}, 0);
            if (i == 0) continue;
            const Vec2 way = scheme[i] - scheme[i - 1];
            const float turn = std::atan2(way.y, way.x) * ToDegrees;
            Draw(lineTemplate, (scheme[i] + scheme[i - 1]) / 2, {way.Length(), width}, turn);
        }
        goal->SetAnchoredPosition(scheme.back());
    }
    void Draw(const Template& what, Vec2 place, Vec2 size, float turn) {
        RectTransform& piece = *drawn.emplace_back(poolManager->GetFromPool<RectTransform>(what, *drawnScheme));
        piece.SetAnchoredPosition(place);
        piece.SetSizeDelta(size);
        piece.Pose().SetLocalRotation(Quat::Euler(0, 0, turn));
    }
    void ClearGraphicScheme() override {
        for (; !drawn.empty(); drawn.pop_back()) poolManager->ReturnToPool(drawn.back().Get());
    }

    Vec2 GetHandlePosition() const override { return movableHandle->AnchoredPosition(); }
    void SetStartHandlePosition(Vec2 position) override { startPosition = position; }
    void ResetPosition() override {
        movableHandle->SetAnchoredPosition(startPosition);
        isDrag = false;
    }

    Vec2 PlaceOf(const Pointer& pointer) const {
        const Rect area = schemeContainer->Local();
        return schemeContainer->PointFromScreen(pointer.position) - Vec2(area.x, area.y);
    }
    void OnPressed(Pointer& pointer) override {
        constexpr float MovableDistance = 50;  // canvas units
        if (isDrag) return;
        dragId = pointer.id;
        isDrag = Distance(PlaceOf(pointer), startPosition) < MovableDistance;
    }
    void OnDragPossible(Pointer& pointer) override { pointer.hasThreshold = false; }
    void OnDrag(Pointer& pointer) override {
        if (isDrag && pointer.id == dragId) movableHandle->SetAnchoredPosition(PlaceOf(pointer));
    }
    void OnReleased(Pointer& pointer) override {
        if (isDrag && pointer.id == dragId) ResetPosition();
    }

    void OnHorizontal(float value) { keyInput.x = value; }
    void OnVertical(float value) { keyInput.y = value; }
    void OnFrame() override {
        if (isDrag || keyInput == Vec2()) return;
        const Vec2 way = keyInput.Length() > 1 ? keyInput.Normalized() : keyInput;
        movableHandle->SetAnchoredPosition(GetHandlePosition() + way * (keySpeed * GetTime().UnscaledDelta()));
    }
};

}  // namespace Vontra::Zan::Mission::ATMHackingUI
