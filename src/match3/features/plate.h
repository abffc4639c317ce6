#pragma once

#include "match3/board/timeline/state_change.h"
#include "match3/features/base/standart_layers.h"

namespace match3 {

// A turntable under 2 x 2 cells, which the level lists with the upper left one first. After each of
// the player's moves that detonated something it turns by a quarter, and takes the pieces on it
// along; what then matches goes off.
class PlateLayers : public StandartLayers {
public:
    PlateLayers();
    void init() override;

    int StateTagPlate = 0;
    int StateMoveFruit = 0;   // with a PlateMove
    int StateRotatePlate = 0; // at the plate's first cell
};

inline PlateLayers PlateFeature;
inline const Effect<PlateLayers> PlateEffect{"Plate"}; // its turns

struct PlateMove : StateArgument {
    PlateMove(Point to, Shared<Fruit> piece) : to(to), piece(std::move(piece)) {}
    const Fruit* newPiece() const override { return piece.get(); }

    Point to;
    Shared<Fruit> piece;
};

} // namespace match3
