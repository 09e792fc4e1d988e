#include "services/panelmanager/BaseView.h"

#include "engine/objects/Search.h"
#include "player/input/InputCaller.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Common::PanelManager::UI {

void BaseView::PostResolved() {
    ForEachComponent<IFocusHandler>(Owner(), Inactive::Included, [&](auto& each) { focusHandlers.emplace_back(&each); });
    ForEachComponent<Input::InputCaller>(Owner(), Inactive::Included,
                                         [&](auto& each) { inputCallers.emplace_back(&each); });
}

void BaseView::Open() {
    isOpened = true;
    panelManager->OpenPanel(*this);
    if (IUIController* const controller = GetCurrentController()) controller->OnOpen();
}

void BaseView::Close() {
    isOpened = false;
    if (IUIController* const controller = GetCurrentController()) controller->OnClose();
    panelManager->ClosePanel(*this);
}

void BaseView::OnFocus() {
    isOpened = inFocus = true;  // the back button returns to views without opening them
    if (IUIController* const controller = GetCurrentController()) controller->OnFocus();
    for (const Ref<IFocusHandler>& handler : focusHandlers) {
        if (handler) handler->OnFocus();
    }
}

void BaseView::OnFocusLost() {
    inFocus = false;
    if (IUIController* const controller = GetCurrentController()) controller->OnFocusLost();
    for (const Ref<IFocusHandler>& handler : focusHandlers) {
        if (handler) handler->OnFocusLost();
    }
}

void BaseView::ClosedByBackButton() {
    if (IUIController* const controller = GetCurrentController()) controller->OnClosedByBackButton();
}

void BaseView::ResetInputCallers() {
    for (const Ref<Input::InputCaller>& caller : inputCallers) {
        if (caller) caller->ResetToDefaultState();
    }
}

}  // namespace Vontra::Zan::Common::PanelManager::UI
