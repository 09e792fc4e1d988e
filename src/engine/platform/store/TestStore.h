#pragma once

#include <memory>

#include "engine/objects/System.h"
#include "engine/platform/Cards.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/files/SafeFile.h"
#include "engine/platform/store/Store.h"

namespace engine {

class Device;

struct StoreSettings {
    float FIELD(delay, 1, "s", {0, 60});  ///< until the products arrive
    std::vector<Product> FIELD(products);
};

/// A shop in which nothing costs anything, for who builds the game: players don't reach it. What was bought and not
/// confirmed stands in a file.
class TestStore final : public Store, public System {
public:
    TestStore(StoreSettings settings, const Device& device, Cards& cards, const Time& time);

    void Connect(StoreListener& newListener) override;
    void Disconnect() override { listener = nullptr; }
    void Buy(const std::string& product) override;
    void Confirm(int64_t number) override;

    void Frame() override { answers.Give(); }

private:
    enum Button { Accept, Cancel, FailToPay };
    struct Ledger {
        int64_t FIELD(lastNumber);
        std::vector<Purchase> FIELD(open);
    };

    void SendProducts();
    bool IsReachable() const;
    const Product* Find(const std::string& id) const;
    void Decide(const std::string& product, int button);
    void Fail(const std::string& product);
    void HandOverNext();
    bool SaveLedger() const;

    const StoreSettings settings;
    const Device& device;
    Cards& cards;
    const SafeFile file;
    LateAnswers answers;
    StoreListener* listener = nullptr;
    std::unique_ptr<ShownCard> card;
    Ledger ledger;
};

}  // namespace engine
