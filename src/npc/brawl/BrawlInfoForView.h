#pragma once

#include <string>

#include "core/Names.h"

namespace Vontra::Zan::Mission::BrawlScore {

/// How a brawl stands.
struct BrawlInfoForView {
    int Score = 0, Record = 0;
    std::string CurrencyIcon;
    int CurrencyAmount = 0;
    std::string ReputationIcon;
    int ReputationValue = 0;
    int TimeToAggressive = 0;  ///< s, within which he has to do something
};

}  // namespace Vontra::Zan::Mission::BrawlScore
