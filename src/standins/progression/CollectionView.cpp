#include "progression/collections/ICollectionView.h"
#include "services/panelmanager/ReturnableView.h"

namespace Vontra::StandIns {

/// There is nothing to collect.
class CollectionView final : public ReturnableView, public virtual ICollectionView {
    COMPONENT()
};

}  // namespace Vontra::StandIns
