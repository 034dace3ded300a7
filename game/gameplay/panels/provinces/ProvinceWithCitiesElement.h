#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// The sheet of a province with its bonus good, its coins, and its cities with the houses of all players.
class ProvinceWithCitiesElement : public engine::Element {
public:
  engine::Ref<engine::PictureView> Background;
  engine::Ref<TextWithIcon_Core> Header;
  engine::Ref<engine::Node> Cities;

  Entity Province;

  /// Shows the province. The houses of `player` come first.
  void Show(const ReadableGame& model, int32_t player);
  void SetSelected(bool selected);

private:
  bool isActive = false;
};

/// Adds the sheet of a province to the column.
ProvinceWithCitiesElement& AddProvinceWithCitiesElement(engine::Node& column);

}  // namespace game
