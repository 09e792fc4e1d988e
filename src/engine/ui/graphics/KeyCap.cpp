#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/events/Shortcut.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

namespace {

/// Makes the text in its rectangle say which key works the widget above, or which button once a gamepad is used.
/// Nothing is seen of it where no key does.
class KeyCap final : public WidgetPart {
    COMPONENT()

    void OnEnabled() override {
        WidgetPart::OnEnabled();
        Show();
    }
    void OnFrame() override {
        const bool isOld = GetWidgets().KeyNameChanges() != nameChanges;
        if (isOld || GetWidgets().GetInput().PadWasUsedLast() != showsPad) Show();
    }
    void Show() {
        nameChanges = GetWidgets().KeyNameChanges();
        showsPad = GetWidgets().GetInput().PadWasUsedLast();
        const Shortcut* const shortcut = FindComponentAbove<Shortcut>(Owner());
        const Binding* const binding = shortcut ? GetWidgets().GetBindings().Find(shortcut->Control()) : nullptr;
        const Key key = binding ? binding->KeyFor(showsPad) : Key::None;
        if (Text* const text = FindComponent<Text>(Owner()))
            text->SetText(key == Key::None ? "" : GetWidgets().NameOf(key));
        if (Panel* const panel = FindComponent<Panel>(Owner())) panel->SetEnabled(key != Key::None);
    }

    unsigned nameChanges = 0;
    bool showsPad = false;
};

}  // namespace

}  // namespace engine
