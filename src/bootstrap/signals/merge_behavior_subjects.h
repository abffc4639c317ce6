#pragma once

#include "bootstrap/fwd.h"
#include "framework/signals/subjects.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace bootstrap {

// Several subjects heard as one:
//
//     auto canBuy = MergeBehaviorSubjects::merge(
//         vegetables, price, [](int has, int costs) { return has >= costs; });
//     canBuy->subscribe(context, [this](bool can) { button_->setEnabled(can); });
//
// The subjects must exist when somebody subscribes, not any longer. Nobody needs to keep the merged
// one.
class MergeBehaviorSubjects {
public:
    // A subscriber that wants the current value gets it twice, once from each. `value` is what
    // subscribers heard last: without any, it stays as it was when the two were merged.
    template <class A, class B, class Merger>
    static auto merge(IBehaviorSubjectReadonly<A>& a, IBehaviorSubjectReadonly<B>& b,
                      Merger merger) {
        using R = std::decay_t<std::invoke_result_t<Merger&, const A&, const B&>>;
        return std::shared_ptr<IBehaviorSubjectReadonly<R>>(
            std::make_shared<Merged<A, B, R>>(a, b, std::move(merger)));
    }

    // Tells of each change of any: mergeToSubject({vegetables, price}).
    static std::shared_ptr<ISubject<>>
    mergeToSubject(std::vector<std::reference_wrapper<ISubject<>>> subjects) {
        return std::make_shared<MergedChanges>(std::move(subjects));
    }

private:
    template <class A, class B, class R>
    class Merged final : public IBehaviorSubjectReadonly<R>,
                         public std::enable_shared_from_this<Merged<A, B, R>> {
    public:
        using Merger = std::function<R(const A&, const B&)>;

        Merged(IBehaviorSubjectReadonly<A>& a, IBehaviorSubjectReadonly<B>& b, Merger merger)
            : a_(a), b_(b), merger_(std::move(merger)), value_(merger_(a.value(), b.value())) {}

        const R& value() const override { return value_; }

        void subscribe(ISubjectContext& context, Delegate<R> handler, bool skipInitial) override {
            // Each listener remembers both, since one of the subjects may go before the other.
            struct Heard {
                A a;
                B b;
            };
            auto heard = std::make_shared<Heard>(a_.value(), b_.value());
            auto tell = [merged = this->shared_from_this(), heard, handler] {
                merged->value_ = merged->merger_(heard->a, heard->b);
                handler(merged->value_);
            };
            a_.subscribe(
                context,
                [heard, tell](const A& value) {
                    heard->a = value;
                    tell();
                },
                skipInitial);
            b_.subscribe(
                context,
                [heard, tell](const B& value) {
                    heard->b = value;
                    tell();
                },
                skipInitial);
        }
        void subscribe(ISubjectContext& context, Delegate<> handler, bool skipInitial) override {
            subscribe(context, Delegate<R>([handler](const R&) { handler(); }), skipInitial);
        }

    private:
        IBehaviorSubjectReadonly<A>& a_;
        IBehaviorSubjectReadonly<B>& b_;
        Merger merger_;
        R value_;
    };

    class MergedChanges final : public ISubject<> {
    public:
        explicit MergedChanges(std::vector<std::reference_wrapper<ISubject<>>> subjects)
            : subjects_(std::move(subjects)) {}
        void subscribe(ISubjectContext& context, Delegate<> handler, bool skipInitial) override {
            for (ISubject<>& subject : subjects_) {
                subject.subscribe(context, handler, skipInitial);
            }
        }

    private:
        std::vector<std::reference_wrapper<ISubject<>>> subjects_;
    };
};

} // namespace bootstrap
