#pragma once

#include <cstdint>

#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/windows/manager/ViewController.h"

namespace game {

enum class PlayerColor : int32_t;

/// The small window at a city that asks which kind of colonist is bought.
class IBuyColonistPopup : public ViewController {
public:
  engine::Event<void(ColonistType type, Entity city)> OnBuyColonistClicked;

  void Refresh(bool /*animating*/) override {}
  virtual void Setup(PlayerColor /*color*/, int32_t /*ownerId*/, bool /*teamPlay*/) {}
  virtual Entity CurrentCity() const { return {}; }
  virtual void SetCurrentCity(Entity /*city*/) {}
  virtual void RefreshPosition() {}
};

}  // namespace game
