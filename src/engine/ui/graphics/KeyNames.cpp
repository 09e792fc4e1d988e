#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

namespace {

/// What works a control, or one `side` of a stick. Of sticks that no key moves it is the stick itself.
std::string NameOf(const Widgets& widgets, const Binding& binding, char side, bool isPad) {
    const auto label = [&](const std::vector<Key>& keys) {
        const auto isWanted = [&](Key key) { return IsPadKey(key) == isPad; };
        const auto key = std::ranges::find_if(keys, isWanted);
        return key == keys.end() ? "" : widgets.NameOf(*key);
    };
    const std::pair<char, std::string> sides[] = {
        {'^', label(binding.up)}, {'<', label(binding.left)}, {'v', label(binding.down)}, {'>', label(binding.right)}};
    std::string name = side ? "" : label(binding.keys);
    for (const auto& [each, key] : sides) {
        if (!side || side == each) name += key;
    }
    if (!name.empty() || !isPad || binding.stick == PadStick::None) return name;
    return binding.stick == PadStick::Left ? "LS" : "RS";  // "L3" is the press on it
}

/// Fills the keys that the player has bound into the text beside it: "[Jump] to jump" reads "Space to jump", or "A to
/// jump" once a gamepad is used. "[Move]" is "WASD", "[Move ^]" its "W", as "<", "v" and ">" are the others, and
/// "[Look|the mouse]" has words for hands that have no such key, and "[Shop|Map > Market]" controls that lead there.
class KeyNames final : public WidgetPart {
    COMPONENT()

    void OnEnabled() override {
        WidgetPart::OnEnabled();
        Show();
    }
    void OnFrame() override { Show(); }

    void Show() {
        Text* const text = FindComponent<Text>(Owner());
        if (!text) return;
        const bool isPad = GetWidgets().GetInput().PadWasUsedLast();
        const unsigned changes = GetWidgets().KeyNameChanges();
        const bool isNew = text->GetText() != shown;
        if (!isNew && isPad == showsPad && changes == nameChanges) return;
        if (isNew) pattern = text->GetText();
        showsPad = isPad;
        nameChanges = changes;
        shown = Filled();
        text->SetText(shown);
    }
    std::string Filled() const {
        std::string text;
        size_t end = 0;
        for (size_t begin; (begin = pattern.find('[', end)) != std::string::npos;) {
            text += pattern.substr(end, begin - end);
            end = std::min(pattern.find(']', begin), pattern.size() - 1) + 1;
            text += Resolve(pattern.substr(begin + 1, end - begin - 2));
        }
        return text + pattern.substr(end);
    }
    std::string Resolve(const std::string& token) const {
        const size_t bar = std::min(token.find('|'), token.size()), space = std::min(token.find(' '), bar);
        const Binding* const binding = GetWidgets().GetBindings().Find(token.substr(0, space));
        const std::string name =
            binding ? NameOf(GetWidgets(), *binding, space < bar ? token[space + 1] : '\0', showsPad) : "";
        if (!name.empty() || bar == token.size()) return name;
        const std::string instead = token.substr(bar + 1), then = " > ";
        if (const size_t end = instead.find(then); end != std::string::npos)
            return Resolve(instead.substr(0, end)) + then + Resolve(instead.substr(end + then.size()));
        return GetWidgets().GetBindings().Find(instead) ? Resolve(instead) : instead;
    }

    std::string pattern, shown;
    unsigned nameChanges = 0;
    bool showsPad = false;
};

}  // namespace

}  // namespace engine
