#pragma once

#include "bootstrap/fwd.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

namespace bootstrap {

// What is done to lists again and again, beyond std::ranges or with an answer that is easier to use:
//
//     auto steps = LinqExtensions::SelectTwo(days, [](Day a, Day b) { return b.coins - a.coins; });
//
// A key may be a member: `MaxBy(friends, &Friend::level)`.
struct LinqExtensions {
    template <std::ranges::input_range List, class Callback>
    static void ForEach(List&& elements, Callback callback) {
        std::ranges::for_each(elements, std::move(callback));
    }

    // The first element with each key.
    template <std::ranges::input_range List, class Key>
    static auto UniqueBy(List&& elements, Key key) {
        std::vector<std::ranges::range_value_t<List>> unique;
        for (const auto& element : elements) {
            if (std::ranges::find(unique, std::invoke(key, element), key) == unique.end()) {
                unique.push_back(element);
            }
        }
        return unique;
    }

    // Takes the place of the first element that fits, or the last one.
    template <class List, class Fits>
    static void AddOrReplace(List& list, typename List::value_type item, Fits fits) {
        if (auto found = std::ranges::find_if(list, fits); found != std::ranges::end(list)) {
            *found = std::move(item);
        } else {
            list.push_back(std::move(item));
        }
    }

    // The answers for each two neighbours: one fewer than there are elements.
    template <std::ranges::forward_range List, class Function>
    static auto SelectTwo(const List& elements, Function function) {
        using Element = std::ranges::range_reference_t<const List>;
        std::vector<std::decay_t<std::invoke_result_t<Function&, Element, Element>>> answers;
        auto previous = std::ranges::begin(elements);
        if (previous != std::ranges::end(elements)) {
            for (auto current = std::next(previous); current != std::ranges::end(elements);
                 previous = current++) {
                answers.push_back(std::invoke(function, *previous, *current));
            }
        }
        return answers;
    }

    // The first of those with the largest key. Throws when there is none.
    template <std::ranges::forward_range List, class Key, class Less = std::ranges::less>
    static std::ranges::range_value_t<List> MaxBy(const List& elements, Key key, Less less = {}) {
        if (std::ranges::empty(elements)) {
            throw std::logic_error("Sequence was empty");
        }
        return *std::ranges::max_element(elements, std::move(less), std::move(key));
    }
};

struct DictionaryExtension {
    // Whether both hold the same, in whatever order. An OrderedMap's own == asks for the order too.
    template <class Map> static bool IsDictionaryEqualTo(const Map& a, const Map& b) {
        return a.size() == b.size() && std::ranges::all_of(a, [&](const auto& entry) {
                   auto same = b.find(entry.first);
                   return same != b.end() && same->second == entry.second;
               });
    }
};

} // namespace bootstrap
