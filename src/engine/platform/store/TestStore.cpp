/*
 * Plays a store with cards instead of payments. Buy shows a card, Decide writes an accepted
 * purchase to the ledger file, and the listener hears of it through `answers`. Purchases are
 * handed over one at a time: the front of `ledger.open` stays there until Confirm removes it, and
 * then the next one follows. What is still open at the end comes again after the next Connect.
 */
#include "engine/platform/store/TestStore.h"

#include <system_error>

#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/platform/device/Device.h"

namespace engine {

TestStore::TestStore(StoreSettings settings, const Device& device, Cards& cards, const Time& time)
    : settings(std::move(settings)),
      device(device),
      cards(cards),
      file(device.DataFolder() + "/store.json5"),
      answers(time) {
    const Value saved = file.Read();
    Reader reader("store.json5", Reader::UnknownFields::AreSkipped);
    // Without a saved file the ledger stays empty.
    if (!saved.IsNull()) TypeIo<Ledger>::Read(saved, ledger, reader);
}

void TestStore::Connect(StoreListener& newListener) {
    listener = &newListener;
    SendProducts();
}

void TestStore::SendProducts() {
    answers.Add(settings.delay, [this] {
        if (!listener) return;
        // Asks again after another delay, until the store can be reached or the listener has gone.
        if (!IsReachable()) return SendProducts();
        listener->ProductsArrived(settings.products);
        HandOverNext();
    });
}

bool TestStore::IsReachable() const { return device.isForDevelopers && device.IsNetworkReachable(); }

const Product* TestStore::Find(const std::string& id) const {
    for (const Product& product : settings.products) {
        if (product.id == id) return &product;
    }
    return nullptr;
}

void TestStore::Buy(const std::string& id) {
    const Product* product = Find(id);
    // One card at a time: a second Buy while one is shown fails at once.
    if (!product || card) return Fail(id);
    const bool isReachable = IsReachable();
    Card dialog;
    dialog.title = "Test purchase";
    if (isReachable) {
        dialog.text = "Nothing is charged.\n" + id + ": " + product->priceText;
        // The order is that of the Button enum, since Decide compares the index: 0 is Accept, 1
        // Cancel, 2 FailToPay.
        dialog.buttons = {"Buy", "Cancel", "Fail"};
        dialog.refusal = Cancel;
    } else {
        dialog.text = "The store can't be reached.";
        dialog.buttons = {"OK"};
        dialog.refusal = 0;
    }
    card = cards.Show(dialog, [this, id, isReachable](int button, const std::vector<bool>&) {
        // Decide runs from `answers`, so it doesn't destroy the card inside the card's own
        // callback. The lone "OK" has index 0, which would mean Accept, so without a reachable
        // store each press becomes Cancel.
        answers.Add(0, [this, id, decision = isReachable ? button : Cancel] { Decide(id, decision); });
    });
}

void TestStore::Decide(const std::string& product, int button) {
    if (!card) return;  // a second press
    card.reset();
    if (button != Accept) return Fail(product);
    ledger.open.push_back({++ledger.lastNumber, product});
    // Saved before the listener hears of it, so that a restart can't lose a completed purchase. If
    // that fails the purchase is taken back, but its number stays used.
    if (!SaveLedger()) {
        ledger.open.pop_back();
        return Fail(product);
    }
    // With an earlier purchase open this one waits; if 4 is open and 5 is bought, Confirm(4) hands
    // over 5.
    if (ledger.open.size() == 1) HandOverNext();
}

void TestStore::Fail(const std::string& product) {
    answers.Add(0, [this, product] {
        if (listener) listener->PurchaseFailed(product);
    });
}

void TestStore::HandOverNext() {
    if (ledger.open.empty()) return;
    // Takes a copy, as the ledger may change before the answer is given. The listener is checked
    // only then, because Disconnect may come in between.
    answers.Add(0, [this, purchase = ledger.open.front()] {
        if (listener) listener->PurchaseCompleted(purchase);
    });
}

void TestStore::Confirm(int64_t number) {
    // A number that isn't open, such as one confirmed twice, causes no write and no second
    // hand-over.
    if (!std::erase_if(ledger.open, [number](const Purchase& purchase) { return purchase.number == number; })) return;
    SaveLedger();
    HandOverNext();
}

bool TestStore::SaveLedger() const {
    Value value;
    TypeIo<Ledger>::Write(ledger, value);
    try {
        file.Write(value);
        return true;
    } catch (const std::system_error& error) {
        LogError(error.what());
        return false;
    }
}

}  // namespace engine
