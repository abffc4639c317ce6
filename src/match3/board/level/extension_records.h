#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/memory/small_map.h"

#include <typeinfo>

namespace match3 {

// What extensions hang onto a level or onto a detonation, each under an id of its own.
class ExtensionRecords {
public:
    // Made with its default values when there is none. Null when the id holds another type.
    template <class T> T* get(int id) {
        Shared<Record>& slot = records_[id];
        if (!slot) {
            slot = make<Typed<T>>();
        }
        Record& record = *slot;
        return typeid(record) == typeid(Typed<T>) ? &static_cast<Typed<T>&>(record).value : nullptr;
    }
    bool has(int id) const { return records_.contains(id); }

private:
    struct Record : Counted {
        virtual ~Record() = default;
    };
    template <class T> struct Typed final : Record { T value{}; };

    SmallMap<int, Shared<Record>> records_;
};

} // namespace match3
