#pragma once

#include <memory>
#include <string>
#include <vector>

#include "services/networkresources/DownloadStatus.h"

namespace engine {
class Bundle;
class Bundles;
class Device;
class Http;
class Time;
class Transfer;
}  // namespace engine

namespace Vontra::Zan::Global::NetworkResources {

/// What bundle files need of the engine.
struct BundleTools {
    Bundles& bundles;
    Http& http;
    const Device& device;
    const Time& time;
};

/// A file that is downloaded when it is wanted, kept, and opened as a part of the game's data.
class BundleFile {
public:
    /// Without an address it is a file of one's own, which is neither downloaded nor deleted.
    BundleFile(BundleTools tools, std::string address, std::string path);
    BundleFile(BundleFile&&) noexcept;
    ~BundleFile();

    const std::string& Address() const { return address; }
    DownloadStatus GetStatus(AutoStartDownload autoStart);

    /// False when it can't be read: it has to be downloaded again.
    bool Open();
    bool IsOpen() const { return content != nullptr; }
    void Close();
    const std::vector<std::string>& Scenes() const;  ///< in the open file
    /// What arrived isn't what was wanted.
    void Reject(const std::string& reason);

private:
    void FinishDownload();
    void StartDownload();

    BundleTools tools;
    std::string address, path;
    std::unique_ptr<Transfer> download;
    std::unique_ptr<Bundle> content;
    bool isFailed = false;
};

}  // namespace Vontra::Zan::Global::NetworkResources
