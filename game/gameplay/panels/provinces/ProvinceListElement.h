#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// Whose production the list shows, and what changes it.
struct Producer {
  int32_t Player = -1;
  /// The player's partner. -1 without team play.
  int32_t Partner = -1;
  /// Whether the player has the title Praefectus Magnus.
  bool HasTitle = false;
  /// Whether the player has the forum tile that adds coins, and the one that lets him choose the bonus good.
  bool HasDonatusPompeius = false;
  bool HasLinusPompeius = false;
};

/// The row of a province in the list of productions: its bonus good, what the title, the bonus food and a forum tile
/// add to it, and the goods of the player's houses. In team play, a second line shows the goods of the partner's
/// houses.
class ProvinceListElement : public engine::Element {
public:
  engine::Ref<engine::PictureView> Ground;
  engine::Ref<engine::PictureView> Underline;
  engine::Ref<engine::Label> Name;
  engine::Ref<engine::Node> Goods;
  engine::Ref<engine::Node> PartnersGoods;
  engine::Ref<engine::Button> Button;

  Entity Province;

  void Show(const ReadableGame& model, const Producer& producer);
  void SetSelected(bool selected);

private:
  bool isActive = false;
};

/// Adds the row of a province to the column.
ProvinceListElement& AddProvinceListElement(engine::Node& column);
/// Adds the line above the rows. Its signs explain the columns of goods.
engine::Node& AddProductionSigns(engine::Node& column);
void ShowProductionSigns(engine::Node& signs, const ReadableGame& model, const Producer& producer);

}  // namespace game
