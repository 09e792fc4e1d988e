#pragma once

namespace Vontra::Zan::Global::Menu {

/// A screen on which the toolbar's play button does something else than to go back into the game.
class IToolbarPlayActionHandler {
public:
    virtual ~IToolbarPlayActionHandler() = default;
    virtual void OnPlayClick() = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
