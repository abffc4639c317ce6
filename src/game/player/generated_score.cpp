#include "game/player/generated_score.h"

namespace game {

const std::vector<match3::CollectionShort> GeneratedScore::Collections{
    {1, "", 1, 9},      {2, "", 10, 32},    {3, "", 33, 65},    {4, "", 66, 109},
    {5, "", 110, 152},  {6, "", 153, 201},  {7, "", 202, 254},  {8, "", 255, 309},
    {9, "", 310, 364},  {10, "", 365, 416}, {11, "", 417, 473}, {12, "", 474, 529},
    {13, "", 530, 586}, {14, "", 587, 642}, {15, "", 643, 699}, {16, "", 700, 755},
    {17, "", 756, 808}, {18, "", 809, 900}, {19, "", 901, 970}, {20, "", 971, 1000},
};

const std::array<int, 100> GeneratedScore::HardLevels{
    39,  47,  50,  59,  65,  71,  77,  87,  97,  108, 119, 129, 137, 147, 157, 165, 176,
    186, 200, 207, 215, 224, 237, 246, 254, 261, 271, 280, 288, 297, 307, 317, 325, 334,
    346, 355, 366, 373, 379, 389, 398, 405, 415, 425, 436, 445, 456, 464, 473, 482, 493,
    504, 515, 526, 536, 543, 556, 566, 576, 586, 596, 606, 617, 627, 639, 648, 658, 669,
    680, 692, 704, 714, 724, 734, 746, 755, 765, 774, 786, 796, 808, 817, 825, 835, 845,
    857, 867, 875, 885, 895, 905, 915, 927, 935, 945, 957, 970, 976, 987, 997};

const match3::CollectionShort* GeneratedScore::collectionOf(int levelId) {
    for (const match3::CollectionShort& collection : Collections) {
        if (levelId >= collection.firstLevel && levelId <= collection.lastLevel) {
            return &collection;
        }
    }
    return nullptr;
}

} // namespace game
