#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// The sheet of a province. It shows what the province gives a player: its bonus and the goods of his houses, or the
/// coins on its marker. Below that are its cities with the houses of all players.
class ProvinceListElement : public engine::Element {
public:
  engine::Ref<engine::Label> Name;
  engine::Ref<engine::Node> Gains;
  engine::Ref<engine::Node> Cities;
  engine::Ref<engine::PictureView> SelectionMark;
  engine::Ref<engine::Button> Button;

  Entity Province;

  void Show(const ReadableGame& model, int32_t playerId);
  void SetSelected(bool selected);

private:
  void showGains(const ReadableGame& model, int32_t playerId);
  void showCities(const ReadableGame& model);
};

/// Adds the frame of a selected sheet, which is hidden at first.
engine::PictureView& AddSelectionMark(engine::Node& node);
/// Adds the sheet of a province to the column.
ProvinceListElement& AddProvinceListElement(engine::Node& column);

}  // namespace game
