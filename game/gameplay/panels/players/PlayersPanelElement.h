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
  // Parts, which are set when the view is built.
  engine::Ref<engine::Label> Storehouse;
  engine::Ref<engine::PictureView> Type, Bar, Glow, Shade;
  engine::Ref<TextTooltipTrigger> TypeTooltip;
  /// The player's goods, and below them those that he is about to gain.
  engine::Ref<engine::Node> Goods;
  engine::Ref<engine::Node> Gains;

  int32_t PlayerId = -1;

  void Show(const ReadableGame& model);
  /// Counts up to the player's score, which stays visible from then on.
  void StartScoreCounter();
  void SetAsCurrentPlayer(bool current);
  void RefreshTransaction(const std::vector<GoodTypeWithQuantity>& gains);
  /// The icon of this good, or the empty column for it if the player has none.
  const engine::Node& PlaceOf(GoodType good) const;

protected:
  void OnStarted() override;
  void OnUpdate() override;

private:
  void showType(PlayerType type);
  void showGoods(const ReadableGame& model);

  bool showsFinalScore = false;
  /// The second of the scene's clock in which OnUpdate was last called.
  int64_t lastSecond = 0;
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
