#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameModel;

/// A city with its good, its name, what a house costs and the houses that stand there.
class CityView : public engine::Element {
public:
  Entity City;
  engine::Ref<engine::PictureView> Good;
  engine::Ref<engine::Label> Name;
  engine::Ref<engine::Node> Houses;
  engine::Ref<engine::Node> Cost;

  void Show(const GameModel& model);
};

/// Below the board's canvas, in the middle of its place.
CityView& AddCityView(engine::Node& canvas, Entity city, std::string_view name, bool isCapital);

}  // namespace game
