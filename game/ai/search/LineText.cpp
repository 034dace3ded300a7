#include "game/ai/search/LineText.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/EnumNames.h"

namespace game::ai {

using enum PersonalityType;

namespace {

/// Texts for the trades and harvests of a line of moves, in their order.
class TradeTexts {
public:
  explicit TradeTexts(const AISearchPosition& position) : position(position) {}

  std::string Next() {
    const AIVirtualStore& store = position.Current->virtualStore;
    for (++entry; entry < store.CurrentTransactionsIndex(); ++entry) {
      const AIStoreTransactionInfo& transaction = store.Transaction(entry);
      const int32_t row = transaction.indexOnOtherArrayDependsOnType;
      if (transaction.type == AIVirtualTransactionType::Prefect) return " " + province(store.TriggeredProvince(row));
      if (transaction.type == AIVirtualTransactionType::Mercator) return " " + trades(store.Mercator(row));
    }
    return "";
  }

private:
  std::string province(int32_t id) const {
    if (id == AIConst::PrefectPlayedForCoinsIndex) return "$";
    return id < 0 ? "?" : fmt::format("{}:{}", id, position.GameState.board.provinces[id].name);
  }
  static std::string trades(const AIVirtualStore::MercatorRow& row) {
    std::string text;
    for (const auto& trade : row) {
      if (trade.type == AIVirtualMercatorTransactionType::Blocked) {
        text += " X";
      } else if (trade.type == AIVirtualMercatorTransactionType::Unknown) {
        text += " ?";
      } else {
        text += fmt::format(" {}{}{}", trade.type == AIVirtualMercatorTransactionType::Buy ? '+' : '-', trade.howMany,
                            NameOf(trade.resourceType));
      }
    }
    return text;
  }

  const AISearchPosition& position;
  int32_t entry = 0;
};

std::string textOf(const AIDetailedMoveInfo& details, const AISearchPosition& position) {
  std::string text;
  if (const auto* const architect = std::get_if<AIArchitektMoveInfo>(&details)) {
    text = ":  ";
    for (const auto& move : architect->aiColonistHelperMoveInfos) {
      for (const int32_t place : move.cityToBuild) {
        const AICity& city = position.GameState.board.City(place);
        text += fmt::format("{}:{}|{} ", place, city.Name, NameOf(city.cityYield));
      }
    }
  } else if (const auto* const bank = std::get_if<AICardBankTransactionDetails>(&details)) {
    text = ":  ";
    for (const auto& card : bank->cardBought) {
      text += fmt::format("{}.{}  ", card.BankID, NameOf(position.Cards[card.IdFromHelper].personalities.front()));
    }
  } else if (const auto* const tribune = std::get_if<AITribuneMoveInfo>(&details)) {
    text = tribune->addColonist ? ":  +" : ":  -";
  } else if (const auto* const colonist = std::get_if<AIColonistMoveInfo>(&details)) {
    text = fmt::format(":  {}", colonist->howManyColonistsAdded);
  }
  return text;
}

std::string textOf(const AIVertex& vertex, const AISearchPosition& position, TradeTexts& trades) {
  if (vertex.IsEmpty()) return "  (EmptyVertex )";
  const AIBasicMoveInfo& info = vertex.moveInfo;
  std::string text = "  (";
  if (!vertex.FishmarketDetailedInfos.empty()) {
    text += "{";
    for (const auto& action : vertex.FishmarketDetailedInfos) {
      text += fmt::format("FISH:{} {}", NameOf(action.action), textOf(action.DetailedMoveInfo, position));
      if (action.action == AIFishOperationType::SmallTrade) text += trades.Next();
    }
    text += "}";
  }
  if (info.idFromCardHelper != -1) {
    const auto& personalities = position.Cards[info.idFromCardHelper].personalities;
    if (personalities.size() > 1 || personalities.front() != info.selectedPersona) {
      text += "{";
      for (const PersonalityType personality : personalities) text += fmt::format("{} ", NameOf(personality));
      text += "}";
    }
  }
  text += NameOf(info.selectedPersona);
  const bool repeats = info.selectedPersona == Magister;
  if (repeats) text += fmt::format("({})", NameOf(info.personaFromMagister));
  text += textOf(vertex.detailedMoveInfo, position);
  if (info.PlaysFromDiscard()) text += " RETURNUS ";
  const PersonalityType acts = repeats ? info.personaFromMagister : info.selectedPersona;
  if (acts == Prefect || acts == Mercator3 || acts == Mercator5) text += trades.Next();
  return text + fmt::format(" {} {} )", NameOf(vertex.TypeInfo.Type), NameOf(vertex.TypeInfo.PlayType));
}

}  // namespace

std::string getInfoFromRoot(const AIVertex& root, const AISearchPosition& position) {
  std::string text;
  TradeTexts trades(position);
  for (const AIVertex* vertex = root.BestChild(); vertex; vertex = vertex->BestChild()) {
    text += textOf(*vertex, position, trades);
  }
  return text;
}

}  // namespace game::ai
