#include <gmock/gmock.h>

#include "kit/framework/model/GameModel_core.h"
#include "kit/framework/pieces/Board.h"
#include "kit/framework/pieces/GoodsStorehouse_core.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Card : public RecordOf<Card, ICardID> {
public:
  Card() = default;
  explicit Card(int32_t number) : Number(number) {}
  int32_t Number = 0;
  using Contents = FieldsOf<&Card::Number>;
};

class Street : public RecordOf<Street, BoardLine_core> {
public:
  using RecordOf::RecordOf;
};

class Town : public RecordOf<Town, BoardField_core> {
public:
  using RecordOf::RecordOf;
  bool IsOccupied() const override { return false; }
};

class Country : public RecordOf<Country, BoardWithConnectedFields_core> {
public:
  using RecordOf::RecordOf;
};

std::vector<int32_t> linesAt(Country& board, int32_t field) {
  std::vector<int32_t> ids;
  for (const auto* line : board.GetConnectedLines(field)) ids.push_back(line->Id);
  return ids;
}

}  // namespace

TEST(PiecesTest, AStorehouseTakesAndGivesWhatFits) {
  GoodsStorehouse_core store(5);
  store.Goods.List = {2, 0, 1, 0, 0};
  EXPECT_THAT(store.ToList(), ElementsAre(0, 0, 2));
  EXPECT_EQ(store.GetTotalGoodsCount(), 3);
  EXPECT_FALSE(store.RemoveGood(1, 1));
  EXPECT_FALSE(store.AddGood(7, 1));
  EXPECT_FALSE(store.AddGood(0, std::numeric_limits<int32_t>::max()));
  EXPECT_TRUE(store.Contains({2, 0, 0, 0, 0}));
  EXPECT_FALSE(store.Contains({2, 0, 1, 0}));
  EXPECT_TRUE(store.RemoveGoods({0, 1, 0, 0, 0}));
  EXPECT_EQ(store.GetGoodCount(1), -1);
}

TEST(PiecesTest, ACopiedDeckHasItsOwnCards) {
  Deck_core deck;
  deck.CardsOnDrawPile = {Card(1), Card(2), Card(3)};
  const auto copy = CopyOf(deck);
  EXPECT_EQ(*copy, deck);
  deck.CardsOnDrawPile.pop_back();
  ASSERT_EQ(copy->getCardsFromDrawpileTop(5).size(), 3);
  EXPECT_TRUE(copy->GetCardFromDrawPileTop()->Equals(Card(3)));
  EXPECT_EQ(deck.NumberOfCopiesInDeck(Card(3)), 0);
}

TEST(PiecesTest, ABoardKnowsTheLinesOfAField) {
  const std::vector<Owned<BoardLine_core>> lines = {Street(0, {0, 1}), Street(1, {1, 2}), Street(2, {0, 1, 2}),
                                                    Street(3, {0, 1})};
  Country board("Latium", {Town(0, {}), Town(1, {}), Town(2, {}), Town(3, {})}, lines);
  EXPECT_THAT(linesAt(board, 1), ElementsAre(3, 1));
  EXPECT_THAT(linesAt(board, 3), IsEmpty());
  EXPECT_ANY_THROW(board.GetConnectedLines(4));

  // A copied board returns its own lines, not those of the original.
  Country copy = board;
  EXPECT_NE(copy.GetConnectedLines(2)[0], board.GetConnectedLines(2)[0]);
  board.Lines[3]->AdjacentFieldsIds = {2, 3};
  board.createConnectionMatrix();
  EXPECT_THAT(linesAt(board, 3), ElementsAre(3));
  EXPECT_THAT(linesAt(copy, 3), IsEmpty());
}

TEST(PiecesTest, FlagsAreReturnedOneByOne) {
  const auto both = static_cast<PlayerType>(static_cast<int>(PlayerType::Human) | static_cast<int>(PlayerType::AIEasy));
  EXPECT_THAT(GameModel_core::GetFlags(both), ElementsAre(PlayerType::Invalid, PlayerType::Human, PlayerType::AIEasy));
}
