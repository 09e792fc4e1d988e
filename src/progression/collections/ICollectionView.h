#pragma once

#include "engine/data/Enum.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Collection {

ENUM(CollectionViewTabType, None = 0,
     Summary,    // everything
     Repitable,  // sets
     Single)     // what pays for itself

class ICollectionView : public virtual IView {
public:
    using IView::Open;
    /// At that one.
    virtual void Open(const std::string& collectionName, CollectionViewTabType tab) = 0;
};

}  // namespace Vontra::Zan::Global::Collection

namespace Vontra {
using namespace Zan::Global::Collection;
}
