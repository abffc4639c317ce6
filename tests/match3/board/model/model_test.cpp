#include "engine/values/log.h"
#include "match3/board/model/string_to_int.h"
#include "match3/board/model/table.h"

#include <gmock/gmock.h>

#include <deque>

namespace match3 {
namespace {

using testing::ElementsAre;

// Rules live as long as the process, like those of the features.
int layerWith(const LayerInfo& rules) {
    static std::deque<LayerInfo> all;
    return Cell::registerLayer(all.emplace_back(rules));
}

TEST(PointTest, IsTheCellNearestToAPosition) {
    EXPECT_EQ(Point(Vec2{2.5F, 3.5F}), Point(2, 4));
    EXPECT_EQ(Point(Vec2{-0.6F, 0.4F}), Point(-1, 0));
}

TEST(PointTest, MeasuresAnglesClockwiseFromTheTop) {
    Point centre(4, 4);
    EXPECT_FLOAT_EQ(centre.getYAxisAngleToPoint({4, 7}), 0);
    EXPECT_FLOAT_EQ(centre.getYAxisAngleToPoint({7, 4}), 90);
    EXPECT_FLOAT_EQ(centre.getYAxisAngleToPoint({4, 1}), 180);
    EXPECT_FLOAT_EQ(centre.getYAxisAngleToPoint({1, 4}), 270);
}

TEST(TableTest, HasASpawnRowAboveTheBoardThatOnlyLookUpsReach) {
    Table table(9, 9);
    EXPECT_NE(table.getCell(8, 9), nullptr);
    EXPECT_EQ(table.getCell(9, 0), nullptr);
    EXPECT_EQ(table.getCell(0, 10), nullptr);
    EXPECT_EQ(table.getCell(-1, 0), nullptr);
    EXPECT_THAT(table.getCellNeighboursPoints({8, 8}), ElementsAre(Point(7, 8), Point(8, 7)));
    EXPECT_THAT(table.getCellNeighboursPoints({4, 0}),
                ElementsAre(Point(3, 0), Point(5, 0), Point(4, 1)));

    std::vector<Point> visited;
    Table(2, 3).forEach([&](Cell*, Point p) { visited.push_back(p); });
    EXPECT_THAT(visited, ElementsAre(Point(0, 0), Point(0, 1), Point(0, 2), Point(1, 0),
                                     Point(1, 1), Point(1, 2)));
}

TEST(TableTest, TurnsPlacesToTheScreenAndBack) {
    Table table(5, 3);
    for (auto direction : {TableDirection::TopToBottom, TableDirection::BottomToTop,
                           TableDirection::LeftToRight, TableDirection::RightToLeft}) {
        table.setDirection(direction);
        Size drawn = table.direction_widthHeight(5, 3);
        table.forEach([&](Cell*, Point p) {
            Vec2 place = table.direction_modifier(p);
            EXPECT_TRUE(place.x >= 0 && place.x < static_cast<float>(drawn.width));
            EXPECT_TRUE(place.y >= 0 && place.y < static_cast<float>(drawn.height));
            EXPECT_EQ(Point(table.direction_backModifier(place)), p);
        });
    }
    // The bottom of the board is drawn at the right: what lies below is to the right.
    table.setDirection(TableDirection::LeftToRight);
    EXPECT_FLOAT_EQ(table.getAngleBetweenPoints({2, 2}, {2, 0}), 90);
}

TEST(TableTest, CopiesShareNothingButKeepWhatBelongsTogether) {
    int cake = layerWith({.isTopLayer = true, .isMultiLayer = true});
    int jelly = layerWith({.isBottomLayer = true});
    Table table(3, 1);
    table.forEach([](Cell* cell, Point) { cell->showable = true; });
    table.getCell(0, 0)->fruit = make<Fruit>(7, 1, FruitType::Normal, 0);
    table.getCell(0, 0)->addLayer(jelly);
    auto layer = make<MultiLayer>();
    layer->layers = 2;
    table.getCell(1, 0)->setMultiLayer(cake, layer);
    table.getCell(2, 0)->setMultiLayer(cake, layer);

    auto copy = table.clone();
    copy->getCell(0, 0)->fruit->color = 2;
    copy->getCell(0, 0)->removeLayer(jelly);
    copy->getCell(1, 0)->getMultiLayer(cake)->layers = 1;

    EXPECT_EQ(table.getCell(0, 0)->fruit->color, 1);
    EXPECT_EQ(table.getCell(0, 0)->getLayer(jelly), 1);
    EXPECT_EQ(layer->layers, 2);
    EXPECT_EQ(copy->getCell(0, 0)->fruit->ID, 7);
    EXPECT_EQ(copy->getCell(2, 0)->getMultiLayer(cake)->layers, 1);

    // The memory of a copy is used again, and nothing of its past remains.
    table.getCell(0, 0)->fruit = nullptr;
    table.copyTo(*copy);
    EXPECT_FALSE(copy->getCell(0, 0)->fruit);
    EXPECT_EQ(copy->getCell(2, 0)->getMultiLayer(cake)->layers, 2);
}

TEST(CellTest, AllowsWhatAllItsLayersAllow) {
    int grate = layerWith({.blockMovement = true, .isTopLayer = true});
    int box = layerWith({.blockDetonation = true, .allowFruitBelow = false});
    Cell cell;
    cell.showable = true;
    cell.fruit = make<Fruit>(1, 1, FruitType::Normal, 0);
    cell.updateCellConstrains();
    EXPECT_TRUE(Cell::canSwipeCell(&cell) && Cell::hasFruit(&cell) &&
                Cell::canPlacePredefinedFruit(&cell));

    cell.addLayerQuantity(grate, 2);
    cell.addLayer(box);
    EXPECT_FALSE(Cell::canSwipeCell(&cell) || Cell::hasFruit(&cell) ||
                 Cell::canPlacePredefinedFruit(&cell));
    EXPECT_TRUE(cell.hasTopLayers);

    EXPECT_EQ(cell.removeLayer(grate), 1);
    EXPECT_FALSE(Cell::canSwipeCell(&cell));
    EXPECT_EQ(cell.removeLayer(grate), 0);
    EXPECT_TRUE(Cell::canSwipeCell(&cell));

    cell.showable = false;
    cell.updateCellConstrains();
    EXPECT_FALSE(Cell::canSwipeCell(&cell) || Cell::hasFruit(&cell));
}

TEST(CellTest, LosesNoMoreLayersThanItHas) {
    int layer = layerWith({});
    Cell cell;
    cell.addLayer(layer);
    LogCapture log;
    EXPECT_EQ(cell.removeLayerQuantity(layer, 5), 0);
    EXPECT_TRUE(log.has("Subtracting layer which does not exists: " + std::to_string(layer)));
    EXPECT_TRUE(cell.activeLayers.empty());
}

TEST(StringToIntTest, TheFirstRegistrationOfANameWins) {
    StringToInt names;
    names.addDictionary({{"Red", 5}, {"Rouge", 5}});
    names.addDictionary({{"Red", 9}, {"Blue", 6}});
    EXPECT_EQ(names.getValue("Red"), 5);
    EXPECT_EQ(names.invertValue(5), "Red");
    EXPECT_EQ(names.invertValue(9), std::nullopt);
}

} // namespace
} // namespace match3
