#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <new>
#include <vector>

// Memory of play.
//
// An action makes hundreds of small things: pieces, timeline records, lists of cells. Most die with
// the action, but some live on until the view has played them, while the next action is already
// being computed. So nothing is freed in bulk: what is given back lies in a list for its size and
// is taken from there the next time. Once the lists have grown, an action allocates nothing.
//
// The board belongs to the main thread, and so does this memory. Under the address sanitizer every
// piece of it comes from the heap, so that mistakes are seen.

#if defined(__SANITIZE_ADDRESS__)
#define MATCH3_POOL 0
#elif defined(__has_feature)
#if __has_feature(address_sanitizer)
#define MATCH3_POOL 0
#endif
#endif
#ifndef MATCH3_POOL
#define MATCH3_POOL 1
#endif

namespace match3::pool {

struct Free {
    Free* next;
};

constexpr std::size_t largestSize = std::size_t(1) << 16;

// Steps of 16 bytes up to 512, then powers of two.
constexpr std::size_t sizeClass(std::size_t size) {
    return size <= 512 ? (size + 15) / 16
                       : 32 + static_cast<std::size_t>(std::bit_width(size - 1)) - 9;
}
constexpr std::size_t classSize(std::size_t index) {
    return index <= 32 ? index * 16 : std::size_t(512) << (index - 32);
}

inline constinit std::array<Free*, sizeClass(largestSize) + 1> freed{};

// Fills an empty list and takes the first from it.
void* refill(std::size_t index);

inline void* take(std::size_t size) {
    if (!MATCH3_POOL || size > largestSize) {
        return ::operator new(size);
    }
    std::size_t index = sizeClass(size);
    Free* first = freed[index];
    if (!first) {
        return refill(index);
    }
    freed[index] = first->next;
    return first;
}

inline void give(void* memory, std::size_t size) noexcept {
    if (!MATCH3_POOL || size > largestSize) {
        ::operator delete(memory);
        return;
    }
    std::size_t index = sizeClass(size);
    freed[index] = new (memory) Free{freed[index]};
}

template <class T> struct Allocator {
    using value_type = T;

    Allocator() = default;
    template <class U> Allocator(const Allocator<U>&) {}

    T* allocate(std::size_t count) { return static_cast<T*>(take(count * sizeof(T))); }
    void deallocate(T* memory, std::size_t count) noexcept { give(memory, count * sizeof(T)); }

    friend bool operator==(Allocator, Allocator) { return true; }
};

} // namespace match3::pool

namespace match3 {

// A list for use in play.
template <class T> using List = std::vector<T, pool::Allocator<T>>;

} // namespace match3
