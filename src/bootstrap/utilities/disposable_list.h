#pragma once

#include "framework/signals/subject_context.h"

#include <memory>
#include <utility>
#include <vector>

namespace bootstrap {

// Things that must be given up with `Dispose` when a context ends, such as whatever a scene has opened.
// They are, whether the list is still there by then or not.
template <class T> class DisposableList {
public:
    explicit DisposableList(ISubjectContext& context) {
        context.registerSubscription([elements = elements_] { disposeAll(*elements); });
    }

    void push_back(std::shared_ptr<T> element) { elements_->push_back(std::move(element)); }
    auto begin() const { return elements_->begin(); }
    auto end() const { return elements_->end(); }
    std::size_t size() const { return elements_->size(); }

    // They stay in the list.
    void Dispose() { disposeAll(*elements_); }

private:
    using Elements = std::vector<std::shared_ptr<T>>;

    static void disposeAll(Elements elements) { // which may change the list
        for (const std::shared_ptr<T>& element : elements) {
            if (element) {
                element->Dispose();
            }
        }
    }

    std::shared_ptr<Elements> elements_ = std::make_shared<Elements>();
};

} // namespace bootstrap
