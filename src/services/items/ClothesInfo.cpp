#include "services/items/ClothesInfo.h"

#include <algorithm>

namespace Vontra::Zan::Common::Items {

DEFINE_RECORD(ClothesInfo)

bool ClothesInfo::IsInPlaceOf(const ClothesInfo& other) const {
    return std::ranges::find_first_of(occupiedSlots, other.occupiedSlots) != occupiedSlots.end();
}

std::string ClothesInfo::Complaint(const IDatabaseManager&) const {
    return occupiedSlots.empty() ? "covers no part of him: occupiedSlots" : "";
}

}  // namespace Vontra::Zan::Common::Items
