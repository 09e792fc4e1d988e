#pragma once

#include "core/container/BeanTable.h"
#include "engine/data/TypeName.h"

namespace Vontra::Bindora::Core {

/// The test doubles that stand in for beans which a test context doesn't have.
class Mocks {
public:
    /// Any object, under each class and interface that it has.
    template <class T>
    void Add(T& bean) {
        for (const auto& each : engine::AsEachType(dynamic_cast<void*>(&bean), typeid(bean))) {
            mocksMap.Add(each.type, each.object);
        }
    }

    /// The first one, or null.
    void* GetMock(const std::type_info& type) const {
        void* const* const first = mocksMap.Find(&type);
        return first ? *first : nullptr;
    }
    std::vector<void*> GetMocksByKey(const std::type_info& type) const { return mocksMap.ValuesByKey(&type); }
    void ClearMocks() { mocksMap.Clear(); }

private:
    MultiMap<const std::type_info*, void*> mocksMap;
};

}  // namespace Vontra::Bindora::Core
