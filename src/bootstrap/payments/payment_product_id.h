#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <utility>

// What is sold has a name, and a product may come in several kinds: "pack" or "pack:gold". A game's
// price list says what the player gets for it:
//
//     struct Gift : IPaymentBenefit { int vegetables; };
//     const Gift* gift = PaymentProductExtensions::getBenefit(priceList, {"pack", "gold"});

namespace bootstrap {

class PaymentProductId {
public:
    PaymentProductId(std::string productId, std::string childProductId = "")
        : productId_(std::move(productId)), childProductId_(std::move(childProductId)) {}

    const std::string& productId() const { return productId_; }
    // Empty for the product itself.
    const std::string& childProductId() const { return childProductId_; }
    std::string toString() const {
        return childProductId_.empty() ? productId_ : productId_ + ":" + childProductId_;
    }

    friend bool operator==(const PaymentProductId&, const PaymentProductId&) = default;

private:
    std::string productId_;
    std::string childProductId_;
};

struct IPaymentBenefit {};

template <class TBenefit> class IPaymentChildProduct {
public:
    virtual ~IPaymentChildProduct() = default;
    virtual std::string childProductId() const = 0;
    virtual const TBenefit& benefit() const = 0;
};

template <class TBenefit, class TChildProduct> class IPaymentProduct {
public:
    virtual ~IPaymentProduct() = default;
    virtual std::string productId() const = 0;
    virtual const TBenefit& benefit() const = 0;
    // None if it has no such kind.
    virtual const TChildProduct* getChildProduct(const std::string& childId) const = 0;
};

template <class TProduct> class IPaymentPriceList {
public:
    virtual ~IPaymentPriceList() = default;
    virtual const TProduct* getProductById(const std::string& id) const = 0;
};

struct PaymentProductExtensions {
    // None for what the list doesn't sell.
    template <class TProduct>
    static auto getBenefit(const IPaymentPriceList<TProduct>& priceList,
                           const PaymentProductId& productId)
        -> decltype(&std::declval<const TProduct&>().benefit()) {
        const TProduct* product = priceList.getProductById(productId.productId());
        if (!product) {
            return nullptr;
        }
        if (productId.childProductId().empty()) {
            return &product->benefit();
        }
        const auto* child = product->getChildProduct(productId.childProductId());
        return child ? &child->benefit() : nullptr;
    }
};

} // namespace bootstrap

template <> struct std::hash<bootstrap::PaymentProductId> {
    std::size_t operator()(const bootstrap::PaymentProductId& id) const {
        std::hash<std::string> hash;
        return hash(id.productId()) * 397 ^ hash(id.childProductId());
    }
};
