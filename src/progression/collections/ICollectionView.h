#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Collection {

class ICollectionView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Collection

namespace Vontra {
using namespace Zan::Global::Collection;
}
