#pragma once

#include "combat/universaldialing/BaseSource.h"

namespace Vontra::Zan::Mission::PDOManager {

/// By this triggers know a prop.
class PDOSource final : public BaseSource {
    COMPONENT()
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::PDO; }
};

}  // namespace Vontra::Zan::Mission::PDOManager

namespace Vontra {
using namespace Zan::Mission::PDOManager;
}
