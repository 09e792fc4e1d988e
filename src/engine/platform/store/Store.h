#pragma once

#include "engine/data/Describe.h"

namespace engine {

/// What the store knows of one thing that can be bought there.
struct Product {
    std::string FIELD(id);
    std::string FIELD(priceText);  ///< as the player reads it: "4,99 €"
    std::string FIELD(price);      ///< exact: "4.99"
    std::string FIELD(currency);   ///< "EUR"
};

struct Purchase {
    int64_t FIELD(number);  ///< grows from purchase to purchase
    std::string FIELD(product);
};

/// Learns what the store has to tell: later than anything that was asked, on the main thread.
class StoreListener {
public:
    virtual ~StoreListener() = default;
    /// Once. Products that are missing are unknown to the store.
    virtual void ProductsArrived(const std::vector<Product>& products) = 0;
    /// Paid for. It comes again, after a restart too, until it is confirmed; so a game keeps the last number that it
    /// granted together with what it granted, and grants no number twice.
    virtual void PurchaseCompleted(const Purchase& purchase) = 0;
    virtual void PurchaseFailed(const std::string& product) = 0;
};

/// Sells things for money.
class Store {
public:
    virtual ~Store() = default;
    /// `listener` outlives this, or calls Disconnect.
    virtual void Connect(StoreListener& listener) = 0;
    virtual void Disconnect() = 0;
    virtual void Buy(const std::string& product) = 0;
    /// What was granted is saved: the store can forget the purchase.
    virtual void Confirm(int64_t number) = 0;
};

}  // namespace engine
