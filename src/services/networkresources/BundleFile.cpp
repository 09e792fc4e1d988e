#include "services/networkresources/BundleFile.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/objects/Bundles.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/http/Transfer.h"

namespace Vontra::Zan::Global::NetworkResources {

namespace fs = std::filesystem;

BundleFile::BundleFile(BundleTools tools, std::string address, std::string path)
    : tools(tools), address(std::move(address)), path(std::move(path)) {}
BundleFile::BundleFile(BundleFile&&) noexcept = default;
BundleFile::~BundleFile() = default;

DownloadStatus BundleFile::GetStatus(AutoStartDownload autoStart) {
    if (download && download->IsDone()) FinishDownload();
    if (download) return {false, download->Progress(), false};
    std::error_code ignored;
    if (content || fs::exists(path, ignored)) return {true, 1, isFailed};
    const bool wasFailed = isFailed;
    if (autoStart == AutoStartDownload::Yes) StartDownload();
    return {false, 0, wasFailed};
}

void BundleFile::StartDownload() {
    isFailed = address.empty();
    if (isFailed) return;
    HttpRequest request;
    request.url = address;
    request.timeout = 0;
    request.longestAnswer = tools.device.FreeSpace();
    request.saveTo = path;
    download = std::make_unique<Transfer>(tools.http, std::move(request), tools.time);
}

void BundleFile::FinishDownload() {
    const HttpResponse& response = download->Response();
    isFailed = !response.IsOk();
    if (isFailed)
        LogWarning(address + " can't be downloaded: status " + std::to_string(response.status) + " " +
                   response.message);
    download.reset();
}

bool BundleFile::Open() {
    if (content) return true;
    try {
        content = tools.bundles.Open(path);
        return true;
    } catch (const DataError& error) {
        Reject(error.what());
        return false;
    }
}

void BundleFile::Close() { content.reset(); }
const std::vector<std::string>& BundleFile::Scenes() const { return content->Scenes(); }

void BundleFile::Reject(const std::string& reason) {
    LogError("a bundle is damaged: " + reason);
    Close();
    isFailed = true;
    std::error_code ignored;
    if (!address.empty()) fs::remove(path, ignored);
}

}  // namespace Vontra::Zan::Global::NetworkResources
