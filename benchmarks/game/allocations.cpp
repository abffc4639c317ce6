#include "allocations.h"

#include <cstdlib>
#include <new>

static thread_local int count = 0;

int allocationCount() { return count; }

// Kept whole, so that the compiler doesn't see malloc and free meet a new or delete expression.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++count;
    if (void* memory = std::malloc(size ? size : 1)) {
        return memory;
    }
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
