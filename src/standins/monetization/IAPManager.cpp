#include "core/Manager.h"
#include "monetization/iap/IIAPManager.h"

namespace Vontra::StandIns {

/// The shop has no packs yet.
class IAPManager final : public Component, public virtual IIAPManager {
    COMPONENT()

    bool IsInitialized() const override { return false; }
    std::vector<const ManagedIAPInfo*> GetInAppsOfType(IAPViewTab) const override { return {}; }
    const ManagedIAPInfo* GetManagedIAPByID(const std::string&) const override { return nullptr; }
    const ManagedIAPInfo* GetRandomManagedIAP() override { return nullptr; }
    const ManagedIAPInfo* HaveItemInPacks(const std::string&) const override { return nullptr; }
    const ManagedIAPInfo* GetLimitedOfferIAP() override { return nullptr; }
    void Buy(const std::string&, Action<void(const IAPResultEventParametrs&)> callback, IAPBuyingType) override {
        callback({});
    }
};

}  // namespace Vontra::StandIns
