#pragma once

#include "core/Manager.h"

namespace Vontra::Zan::Mission::SemiStaticBatching {

/// On a root object of a location: its models that never move.
class SemiStaticBatchingHelper final : public Component {
    COMPONENT()
public:
    std::vector<Ref<Object>> FIELD(SectorStaticObjects);  ///< these are there while their sector is active
    std::vector<Ref<Object>> FIELD(StaticGlobal);         ///< and these always
};

}  // namespace Vontra::Zan::Mission::SemiStaticBatching

namespace Vontra {
using namespace Zan::Mission::SemiStaticBatching;
}
