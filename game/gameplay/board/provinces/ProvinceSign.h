#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"

namespace game {

class GameModel;

/// The sign of a province: what it gives a Prefect now.
class ProvinceSign : public engine::Element {
public:
  Entity Province;
  engine::Ref<engine::PictureView> Good;
  engine::Ref<engine::Label> Coins;

  void Show(const GameModel& model);
};

ProvinceSign& AddProvinceSign(engine::Node& canvas, Entity province, std::string_view name);

}  // namespace game
