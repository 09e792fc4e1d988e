#pragma once

#include <string>

#include "core/Names.h"

namespace Vontra::Zan::Global::Buildings {

struct CurrencyPrice {
    std::string Currency;  ///< its key
    int Price = 0;
    std::string CurrencyIcon;
};

}  // namespace Vontra::Zan::Global::Buildings

namespace Vontra {
using namespace Zan::Global::Buildings;
}
