#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"

namespace Vontra::Zan::Mission::Metro {

/// A way down to the trains. Whoever comes near its entrance on foot goes in; he comes out at another place, or he
/// would be taken in again.
class MetroStation final : public Component {
    COMPONENT()
    Ref<Object> FIELD(enterPoint);
    Ref<Object> FIELD(exitPoint);

public:
    const Transform& EnterPoint() const { return enterPoint->Pose(); }
    const Transform& ExitPoint() const { return exitPoint->Pose(); }

    int Id = 0;  ///< on the map, from the load of its location on
};

}  // namespace Vontra::Zan::Mission::Metro
