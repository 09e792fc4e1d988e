#pragma once

#include <stdexcept>

#include "engine/base/Tracked.h"
#include "services/panelmanager/IView.h"

/// A screen without anything to be seen: `struct FakeShop : FakeView<IIAPView> { ... }` adds what the test asks about.
template <class View>
struct FakeView : engine::Tracked, View {
    bool isOpened = false;

    void Open() override { isOpened = true; }
    void Close() override { isOpened = false; }
    bool IsActive() const override { return isOpened; }
    Vontra::ViewType GetViewType() const override { return {}; }
    engine::Object& GetGameObject() override { throw std::logic_error("this view is a fake"); }
    Vontra::IUIController* GetCurrentController() override { return nullptr; }
    bool IsOverlapFocus() const override { return true; }
    void OnFocus() override {}
    void OnFocusLost() override {}
    void ResetInputCallers() override {}
    bool CanBeClosedWithBackButton() const override { return true; }
    void ClosedByBackButton() override {}
};
