#include "engine/ui/controls/Dropdown.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/events/Shortcut.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

namespace {

constexpr int BlockerOrder = 29999;  // above every canvas of the game

/// What lies behind the list: a click there, or the back key, closes it.
class ListShade final : public WidgetPart, public ClickHandler {
    COMPONENT()
    void OnClick(Pointer&) override { dropdown->HideList(); }

public:
    Ref<Dropdown> dropdown;
};

RectTransform& MakeRect(Object& parent, const char* name) {
    return parent.GetScene().Create(name, &parent).Add<RectTransform>();
}

}  // namespace

void Dropdown::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

void Dropdown::OnDisabled() {
    HideList();
    Selectable::OnDisabled();
}

void Dropdown::SetOptions(std::vector<std::string> texts) {
    options = std::move(texts);
    ShowValue();
}

void Dropdown::SetValue(int index) {
    const int last = static_cast<int>(options.size()) - 1;
    index = std::clamp(index, 0, std::max(last, 0));
    if (value == index) return;
    value = index;
    ShowValue();
    changed.Raise(*this, value);
}

void Dropdown::ShowValue() {
    Text* const text = FindComponent<Text>(Owner());
    if (text) text->SetText(static_cast<size_t>(value) < options.size() ? options[value] : "");
}

void Dropdown::OnClick(Pointer&) {
    if (TakesInput()) ShowList();
}

void Dropdown::HideList() {
    if (blocker) blocker->Destroy();
}

void Dropdown::ShowList() {
    const Canvas* const canvas = GetRect().GetCanvas();
    if (blocker || !canvas) return;
    RectTransform& rect = MakeRect(canvas->Root().Owner(), "Blocker");
    blocker = &rect.Owner();
    rect.SetAnchors({0, 0}, {1, 1});
    blocker->Add<Canvas>().SetSortingOrder(BlockerOrder);
    blocker->Add<Image>().SetColor({0, 0, 0, 0.5f});
    blocker->Add<ListShade>().dropdown = this;
    Object& back = MakeRect(*blocker, "Back").Owner();
    back.SetActive(false);
    back.Add<Shortcut>().SetControl("Back");
    back.SetActive(true);
    MakeList(*blocker);
}

/// Below the control or above it, wherever there is more room.
void Dropdown::MakeList(Object& above) {
    const Vec2 row = GetRect().Size(), screen = FindComponent<RectTransform>(above)->Size();
    const Vec3 corner = above.Pose().PointToLocal(GetRect().WorldCorners()[0]);
    const float below = corner.y + screen.y / 2, over = screen.y / 2 - corner.y - row.y;
    const float length = row.y * static_cast<float>(options.size()), height = Min(length, Max(below, over));
    const bool opensDown = length <= below || below >= over;

    RectTransform& list = MakeRect(above, "List");
    list.SetPivot({0, 0});
    list.SetSizeDelta({row.x, height});
    list.Pose().SetLocalPosition({corner.x, opensDown ? corner.y - height : corner.y + row.y, 0});
    list.Owner().Add<Mask>();
    RectTransform& content = MakeRect(list.Owner(), "Content");
    content.SetInset(Edge::Left, 0, row.x);
    content.SetInset(Edge::Top, 0, length);
    content.Owner().Add<VerticalGroup>();
    for (int i = 0; i < static_cast<int>(options.size()); ++i) MakeRow(content.Owner(), i);
    list.Owner().Add<ScrollRect>().SetContent(content);
}

void Dropdown::MakeRow(Object& list, int index) {
    RectTransform& row = MakeRect(list, options[index].c_str());
    row.SetSizeDelta(GetRect().Size());
    Panel& panel = row.Owner().Add<Panel>();
    panel.SetStyle(rowPanel);
    panel.SetChosen(index == value);
    row.Owner().Add<Text>().SetText(options[index]);
    Button& button = row.Owner().Add<Button>();
    button.clicked.Listen(*this, [this, index] {
        HideList();
        SetValue(index);
    });
    if (index == value) button.TakeFocus();
}

}  // namespace engine
