#include "ui/options/ControlPages.h"

#include <algorithm>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"

namespace Vontra::Zan::Global::Options {

DEFINE_COMPONENT(ControlPages)

void ControlPages::Show(int page) {
    const int last = static_cast<int>(pages.size()) - 1;
    current = std::clamp(page, 0, last);
    for (int i = 0; i <= last; ++i) pages[i]->SetActive(i == current);
    previous->SetActive(current > 0);
    next->SetActive(current < last);
    contentPlace->Show<Image>(pages, [this](Image& dot, const Ref<Object>&, int index) {
        dot.SetColor(index == current ? currentDot : otherDot);
    });
}

void ControlPages::SetControlPanel(int step) {
    Show(current + step);
    const Ref<Object>& used = step > 0 ? next : previous;
    const Ref<Object>& other = step > 0 ? previous : next;
    FindComponent<Button>(used->IsActive() ? *used : *other)->TakeFocus();
    if (changed) changed(current);
}

}  // namespace Vontra::Zan::Global::Options
