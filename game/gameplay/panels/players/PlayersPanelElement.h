#pragma once

#include <map>
#include <vector>

#include "game/gameplay/panels/player/PlayerSummaryView.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;
enum class PlayerType : int32_t;

/// What everybody may know of another player, in one row.
class PlayersPanelElement : public engine::Element, public PlayerSummaryView {
public:
  static constexpr float PointsWidth = 64;
  static constexpr float UsualCoinsWidth = 74;

  // Its parts.
  engine::Ref<engine::Label> Storehouse;
  engine::Ref<engine::PictureView> Type, Bar, Glow, Shade;
  engine::Ref<TextTooltipTrigger> TypeTooltip;
  /// His goods, and below them those that he is about to gain.
  engine::Ref<engine::Node> Goods;
  engine::Ref<engine::Node> Gains;
  /// Below his name. On his line, the coins alone stay.
  engine::Ref<engine::Node> Head, Figures, Stock;

  /// While they stand below his name.
  float CoinsWidth = UsualCoinsWidth;

  int32_t PlayerId = -1;

  /// Briefly is on one line, where the name needs the room of what is less important.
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
  /// The goods stand on a line of their own, where the storehouse leaves them too little room.
  bool HasLineOfGoods = false;
};

/// Below its container.
PlayersPanelElement& AddPlayersPanelElement(engine::Node& rows, const PlayersPanelRow& row);

}  // namespace game
