#pragma once

#include "core/Names.h"
#include "engine/render/scenery/SceneryView.h"

namespace Vontra::Zan::Mission::City {

/// Shows a piece of the city that was built in code.
class CityPiece final : public SceneryView {
    COMPONENT()

public:
    /// On a new object below that one, in the middle of it all.
    static Object& Show(Scenery scenery, Object& above);

private:
    Scenery Build(Models&) const override { return {}; }
};

}  // namespace Vontra::Zan::Mission::City
