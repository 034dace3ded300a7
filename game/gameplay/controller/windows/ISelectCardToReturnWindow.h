#pragma once

#include <vector>

#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window of played cards one of which may be taken back.
class ISelectCardToReturnWindow : public ViewController {
public:
  engine::Event<void(Entity card)> OnSelectedCardChanged;

  void Refresh(bool /*animating*/) override {}
  virtual void Setup(const std::vector<Entity>& /*cards*/) {}
  virtual Entity CurrentSelectedCard() const { return {}; }
  virtual void ResetSelection() {}
};

}  // namespace game
