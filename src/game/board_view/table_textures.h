#pragma once

#include "engine/values/box.h"
#include "game/fwd.h"

namespace game {

// The sheets from which a board's ground and frame are cut. A sheet is a small drawn board: 5 x 5
// positions with one missing cell, around which the frame runs inside as well.
//
//     f f f f f     f  the frame around the board
//     f c c c f     c  its cells
//     f c . c f     .  the missing one, which is column 2, row 2 from below
//     f a b c f     a, b  the two kinds of cells; a is column 1, row 1
//     f f f f f
//
// Each piece lies in its position of the sheet just as it is laid into a position of the board. Its
// name says which side or corner of the neighbouring cell it runs along.
namespace TableTextures {
inline constexpr float TextureSize = 500; // units of a sheet's side
inline constexpr float Cell = 100;        // and of a position's

struct TablePiece {
    Box cellRect;    // in the position
    Box textureRect; // in the sheet
};

constexpr TablePiece piece(Box cellRect, int column, int row, float inset = 0) {
    Box texels =
        cellRect.movedBy({static_cast<float>(column) * Cell, static_cast<float>(row) * Cell});
    return {cellRect,
            {texels.left + inset, texels.bottom + inset, texels.right - inset, texels.top - inset}};
}

inline constexpr Box FullCell{0, 0, 100, 100};
inline constexpr Box BottomLeft{0, 0, 20, 20};
inline constexpr Box BottomRight{80, 0, 100, 20};
inline constexpr Box TopLeft{0, 80, 20, 100};
inline constexpr Box TopRight{80, 80, 100, 100};

// Without their rims, so that neighbours in the sheet don't shine through.
inline constexpr TablePiece ActiveOdd = piece(FullCell, 1, 1, 1);
inline constexpr TablePiece ActiveEven = piece(FullCell, 2, 1, 1);
inline constexpr TablePiece TutorialFill = piece(FullCell, 0, 0, 1);

struct Single {
    TablePiece N, E, W, S;
};
struct Corner {
    TablePiece NE, WN, ES, SW;
};
struct CornerDouble {
    TablePiece NE, EN, WN, NW, ES, SE, SW, WS;
};

// Along the middle of a side.
inline constexpr Single topBorder{
    .N = piece({20, 0, 80, 20}, 2, 2),
    .E = piece({0, 20, 20, 80}, 2, 2),
    .W = piece({80, 20, 100, 80}, 2, 2),
    .S = piece({20, 80, 80, 100}, 2, 2),
};
// Round a corner of the board,
inline constexpr Corner outerAngle{
    .NE = piece(BottomLeft, 4, 4),
    .WN = piece(BottomRight, 0, 4),
    .ES = piece(TopLeft, 4, 0),
    .SW = piece(TopRight, 0, 0),
};
// and in the corner between two cells.
inline constexpr Corner innerBorder{
    .NE = piece(TopRight, 2, 2),
    .WN = piece(TopLeft, 2, 2),
    .ES = piece(BottomRight, 2, 2),
    .SW = piece(BottomLeft, 2, 2),
};
// The end of a side where the frame turns,
inline constexpr CornerDouble aBorder{
    .NE = piece(BottomRight, 3, 4),
    .EN = piece(TopLeft, 4, 3),
    .WN = piece(TopRight, 0, 3),
    .NW = piece(BottomLeft, 1, 4),
    .ES = piece(BottomLeft, 4, 1),
    .SE = piece(TopRight, 3, 0),
    .SW = piece(TopLeft, 1, 0),
    .WS = piece(BottomRight, 0, 1),
};
// and where it goes straight on.
inline constexpr CornerDouble sBorder{
    .NE = piece(BottomRight, 2, 4),
    .EN = piece(TopLeft, 4, 2),
    .WN = piece(TopRight, 0, 2),
    .NW = piece(BottomLeft, 2, 4),
    .ES = piece(BottomLeft, 4, 2),
    .SE = piece(TopRight, 2, 0),
    .SW = piece(TopLeft, 2, 0),
    .WS = piece(BottomRight, 0, 2),
};
} // namespace TableTextures

} // namespace game
