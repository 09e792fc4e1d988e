#pragma once

#include "engine/data/Describe.h"

namespace engine {

/// The program as machines, stores and players know it.
struct ApplicationInfo {
    std::string FIELD(id, "com.vontra.zan");
    std::string FIELD(name, "Zan");
    std::string FIELD(version, "1.0");
    std::string FIELD(storePage);        ///< web page that "market:" addresses lead to; empty: none
    std::string FIELD(appStore);         ///< "https://..." of the store that has other programs; empty: none
    std::string FIELD(feedbackAddress);  ///< where mails about the program go; empty: the player has to know it
};

}  // namespace engine
