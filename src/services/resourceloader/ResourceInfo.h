#pragma once

#include "services/content/IInfo.h"

namespace Vontra::Zan::Common::ResourceLoader {

/// Something large that is made only while it is needed.
struct ResourceInfo : IInfo {
    RECORD()
    std::string FIELD(resource, "", "Template");
};

}  // namespace Vontra::Zan::Common::ResourceLoader
