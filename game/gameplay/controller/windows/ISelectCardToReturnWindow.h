#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The window in which the player takes back one of his played cards.
class ISelectCardToReturnWindow : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void(Entity card)> OnSelectedCardChanged;

  virtual void Setup(const std::vector<Entity>& cards) = 0;
  virtual Entity CurrentSelectedCard() const = 0;
  virtual void ResetSelection() = 0;
};

struct ISelectCardToReturnWindow::StandIn : ChoiceWindowStandIn<ISelectCardToReturnWindow> {
  void Setup(const std::vector<Entity>&) override {}
  Entity CurrentSelectedCard() const override { return {}; }
  void ResetSelection() override {}
};

}  // namespace game
