#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Global::NetworkResources {

enum class AutoStartDownload { No, Yes };

/// How much of something has arrived on this machine.
struct DownloadStatus {
    bool isDownloaded = false;
    float progress = 0;     ///< 0..1
    bool isFailed = false;  ///< the last attempt was in vain; the next query with AutoStartDownload begins another one
};

}  // namespace Vontra::Zan::Global::NetworkResources

namespace Vontra {
using namespace Zan::Global::NetworkResources;
}
