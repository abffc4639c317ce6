#pragma once

#include "engine/values/ref.h"

#include <unordered_map>

namespace engine {

// Which object or component of a copied tree stands for which of the original.
class CopiedObjects {
public:
    void add(const Living& original, Living& copy) { copies_.emplace(&original, &copy); }
    Living* find(const Living* original) const {
        auto found = copies_.find(original);
        return found == copies_.end() ? nullptr : found->second;
    }

private:
    std::unordered_map<const Living*, Living*> copies_;
};

} // namespace engine
