#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// What a province gives a player: its bonus and the goods of his houses, or the coins that wait there, and below them
/// its cities with everybody's houses.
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

/// The rim of a sheet while it is chosen. It is hidden at first.
engine::PictureView& AddSelectionMark(engine::Node& node);
/// Below its column.
ProvinceListElement& AddProvinceListElement(engine::Node& column);

}  // namespace game
