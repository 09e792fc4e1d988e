#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Common::Items {

DEFINE_RECORD(ClothesInfo)

std::string ClothesInfo::Complaint(const IDatabaseManager&) const {
    return occupiedSlots.empty() ? "covers no part of him: occupiedSlots" : "";
}

}  // namespace Vontra::Zan::Common::Items
