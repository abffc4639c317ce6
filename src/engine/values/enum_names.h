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

// Members are looked for among the values from 0 to 63. An enumeration that has others lists all of
// its members, in their order:
//
//     template <> struct engine::EnumMembers<Reward> {
//         static constexpr Reward all[] = {Reward::None, Reward::Coins, Reward::Everything};
//     };
template <class E> struct EnumMembers;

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

template <class E, int... Value> constexpr bool hasMemberAmong() {
    return (!spelledName<static_cast<E>(Value)>().empty() || ...);
}

// The members and, at the same places, their names.
template <class E> struct EnumTable {
    static constexpr std::size_t size = 64;
    static_assert(!hasMemberAmong<E, -2, -1, 64, 99, 100, 101, 1000, 10000>(),
                  "a member is below 0 or above 63: list them all in EnumMembers");

    template <std::size_t... I>
    static constexpr std::array<std::string_view, size> spellAll(std::index_sequence<I...>) {
        return {spelledName<static_cast<E>(I)>()...};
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
                found[at++] = static_cast<E>(i);
            }
        }
        return found;
    }();

    static constexpr std::string_view nameOf(E value) {
        auto at = static_cast<long long>(value);
        return at >= 0 && at < static_cast<long long>(size) ? names[static_cast<std::size_t>(at)]
                                                            : std::string_view();
    }
};

template <class E>
    requires requires { EnumMembers<E>::all; }
struct EnumTable<E> {
    static constexpr std::span<const E> members = EnumMembers<E>::all;

    template <std::size_t... I>
    static constexpr std::array<std::string_view, sizeof...(I)>
    spellAll(std::index_sequence<I...>) {
        return {spelledName<EnumMembers<E>::all[I]>()...};
    }
    static constexpr auto names = spellAll(std::make_index_sequence<members.size()>());

    static constexpr std::string_view nameOf(E value) {
        for (std::size_t i = 0; i < members.size(); ++i) {
            if (members[i] == value) {
                return names[i];
            }
        }
        return {};
    }
};

} // namespace detail

// All members in the order of their values.
template <class E> constexpr std::span<const E> enumMembers() {
    return detail::EnumTable<E>::members;
}

// The member's name; empty for a value that is no member.
template <class E> constexpr std::string_view enumName(E value) {
    return detail::EnumTable<E>::nameOf(value);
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
