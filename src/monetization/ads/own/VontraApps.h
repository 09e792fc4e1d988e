#pragma once

#include <string>
#include <vector>

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

/// Something that the makers of the game advertise themselves.
struct AppInfo {
    std::string FIELD(name, "", "Text");
    int FIELD(feedbackCount);
    float FIELD(rate, 0, "stars", {0, 5});
    std::string FIELD(icon, "", "Drawing");
    std::string FIELD(fullScreenSplash, "", "Drawing");
    std::string FIELD(bannerSplash, "", "Drawing");
    std::string FIELD(packageName);  ///< as the store knows it
};

struct VontraApps {
    static constexpr const char* Folder = "adverts";
    std::vector<AppInfo> FIELD(apps);
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds
