#pragma once

#include <cstdint>

#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The small window at a city that asks which kind of colonist is bought.
class IBuyColonistPopup : public ViewController {
public:
  struct StandIn;

  engine::Event<void(ColonistType type, Entity city)> OnBuyColonistClicked;

  virtual void Setup(int32_t ownerId) = 0;
  virtual Entity CurrentCity() const = 0;
  virtual void SetCurrentCity(Entity city) = 0;
  virtual void RefreshPosition() = 0;
};

struct IBuyColonistPopup::StandIn : IBuyColonistPopup {
  void Setup(int32_t) override {}
  Entity CurrentCity() const override { return {}; }
  void SetCurrentCity(Entity) override {}
  void RefreshPosition() override {}
};

}  // namespace game
