#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::SecretPlaces {

/// Makes the hidden places of the city come and go.
class ISecretPlaceManager : public virtual IBean {};

}  // namespace Vontra::Zan::Mission::SecretPlaces
