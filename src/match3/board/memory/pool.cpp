#include "match3/board/memory/pool.h"

#include <algorithm>

namespace match3::pool {

void* refill(std::size_t index) {
    std::size_t size = std::max(classSize(index), sizeof(Free));
    std::size_t count = std::max<std::size_t>(1, 16384 / size);
    // Never given back to the system: play will want it again.
    auto* block = static_cast<std::byte*>(::operator new(size* count));
    for (std::size_t i = count - 1; i > 0; --i) {
        freed[index] = new (block + i * size) Free{freed[index]};
    }
    return block;
}

} // namespace match3::pool
