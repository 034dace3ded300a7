#pragma once

#include <map>
#include <vector>

#include "game/gameplay/panels/player/PlayerSummaryView.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;
enum class PlayerType : int32_t;

/// The row of an opponent or a partner, with the public information about him.
class PlayersPanelElement : public engine::Element, public PlayerSummaryView {
public:
  static constexpr float PointsWidth = 64;
  static constexpr float UsualCoinsWidth = 74;

  // Parts, which are set when the view is built.
  engine::Ref<engine::Label> Storehouse;
  engine::Ref<engine::PictureView> Type, Bar, Glow, Shade;
  engine::Ref<TextTooltipTrigger> TypeTooltip;
  /// The player's goods, and below them those that he is about to gain.
  engine::Ref<engine::Node> Goods;
  engine::Ref<engine::Node> Gains;
  /// Head is the line with the name. Figures and Stock are the lines below it. If the row has only one line, Figures
  /// and Stock are hidden, and the coins are in Head.
  engine::Ref<engine::Node> Head, Figures, Stock;

  /// The width of the coins while they are in Figures.
  float CoinsWidth = UsualCoinsWidth;

  int32_t PlayerId = -1;

  /// Shows a player. With `brief`, the row has only one line, without the less important numbers.
  void Show(const ReadableGame& model, bool brief);
  void MarkAsPartner();
  engine::Node& PlaceOfGoods() const { return Stock->IsSwitchedOn() ? *Goods : *Head; }
  void SetAsCurrentPlayer(bool current);
  void RefreshTransaction(const std::vector<GoodTypeWithQuantity>& gains);

protected:
  void OnStarted() override;

private:
  void setBrief(bool brief);
  void showType(PlayerType type);
  void showGoods(const ReadableGame& model);
};

/// The goods of this game, in the order in which the rows show them.
std::vector<GoodType> ColumnsOfGoods(const ReadableGame& model);

struct PlayersPanelRow {
  bool IsInTeam = false;
  /// Whether the goods have a line of their own. Otherwise they are beside the storehouse.
  bool HasLineOfGoods = false;
};

/// Adds the row of a player below the other rows.
PlayersPanelElement& AddPlayersPanelElement(engine::Node& rows, const PlayersPanelRow& row);

}  // namespace game
