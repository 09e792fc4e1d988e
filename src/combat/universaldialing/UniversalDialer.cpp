#include <algorithm>

#include "combat/universaldialing/DialerNullWrapper.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "engine/data/TypeName.h"

namespace Vontra::Zan::Mission::UniversalDialing {

class UniversalDialer final : public Component, public virtual IUniversalDialer {
    COMPONENT()

    InjectAll<IDialableManager> managerList;
    mutable DialerNullWrapper dialable;

    struct Holder {
        const ICheckID* manager;
        void* asCapability;
    };
    /// Those who can do one thing, in the order of the managers, and who does nothing in their place.
    struct Capability {
        const std::type_info* type;
        std::vector<Holder> holders;
        void* nobody;
    };
    mutable std::vector<Capability> capabilities;  // filled as they are asked for

    void* Dial(const std::type_info& type, int checkId) const override {
        const Capability& capability = Get(type);
        for (const Holder& holder : capability.holders) {
            if (holder.manager->IsContainsID(checkId)) return holder.asCapability;
        }
        return capability.nobody;
    }

    const Capability& Get(const std::type_info& type) const {
        const auto found =
            std::ranges::find_if(capabilities, [&](const Capability& each) { return *each.type == type; });
        return found != capabilities.end() ? *found : capabilities.emplace_back(Collect(type));
    }
    Capability Collect(const std::type_info& type) const {
        Capability capability{&type, {}, As(dialable, type)};
        if (!capability.nobody) throw std::logic_error("nobody can be dialled as " + TypeName(type));
        for (IDialableManager& manager : managerList) {
            if (void* const asCapability = As(manager, type)) capability.holders.push_back({&manager, asCapability});
        }
        return capability;
    }
    /// Null when it isn't one.
    static void* As(IDialableManager& manager, const std::type_info& type) {
        for (const TypedPointer& each : AsEachType(dynamic_cast<void*>(&manager), typeid(manager))) {
            if (*each.type == type) return each.object;
        }
        return nullptr;
    }
};

}  // namespace Vontra::Zan::Mission::UniversalDialing
