#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

// The names of enumeration members are data everywhere: variants of a layout, keys of icons, values
// sent to analytics and written to JSON. The compiler spells a member's name in the signature of a
// function that has it as template argument, so a new member needs no second list.

namespace engine {

// Members are looked for among these values; specialise it for an enumeration that has others.
template <class E> struct EnumRange {
    static constexpr int first = 0;
    static constexpr int last = 63;
};

namespace detail {

template <auto Value> constexpr std::string_view spelledName() {
#ifdef __clang__
    std::string_view text = __PRETTY_FUNCTION__; // "... [Value = Ns::Enum::Name]"
    text = text.substr(text.rfind("Value = ") + 8);
#else
    std::string_view text = __PRETTY_FUNCTION__; // "... [with auto Value = Ns::Enum::Name; ...]"
    text = text.substr(text.find("Value = ") + 8);
    text = text.substr(0, text.find(';'));
#endif
    text = text.substr(0, text.find(']'));
    if (text.find('(') != std::string_view::npos) { // "(Enum)17": no member has this value
        return {};
    }
    return text.substr(text.rfind(':') + 1);
}

template <class E> struct EnumTable {
    static constexpr int first = EnumRange<E>::first;
    static constexpr std::size_t size = static_cast<std::size_t>(EnumRange<E>::last - first + 1);

    template <std::size_t... I>
    static constexpr std::array<std::string_view, size> spellAll(std::index_sequence<I...>) {
        return {spelledName<static_cast<E>(first + static_cast<int>(I))>()...};
    }
    static constexpr std::array<std::string_view, size> names =
        spellAll(std::make_index_sequence<size>());

    static constexpr std::size_t count = [] {
        std::size_t found = 0;
        for (std::string_view name : names) {
            found += !name.empty();
        }
        return found;
    }();
    static constexpr std::array<E, count> members = [] {
        std::array<E, count> found{};
        std::size_t at = 0;
        for (std::size_t i = 0; i < size; ++i) {
            if (!names[i].empty()) {
                found[at++] = static_cast<E>(first + static_cast<int>(i));
            }
        }
        return found;
    }();
};

} // namespace detail

// All members in the order of their values.
template <class E> constexpr std::span<const E> enumMembers() {
    return detail::EnumTable<E>::members;
}

// The member's name; empty for a value that is no member.
template <class E> constexpr std::string_view enumName(E value) {
    using Table = detail::EnumTable<E>;
    auto at = static_cast<long long>(value) - Table::first;
    return at >= 0 && at < static_cast<long long>(Table::size)
               ? Table::names[static_cast<std::size_t>(at)]
               : std::string_view();
}

template <class E> constexpr std::optional<E> enumValue(std::string_view name) {
    for (E value : enumMembers<E>()) {
        if (enumName(value) == name) {
            return value;
        }
    }
    return std::nullopt;
}

} // namespace engine
