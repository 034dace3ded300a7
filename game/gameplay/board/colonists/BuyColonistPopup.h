#pragma once

#include <cstdint>
#include <vector>

#include "game/gameplay/board/colonists/ColonistBase.h"
#include "game/gameplay/controller/windows/IBuyColonistPopup.h"

namespace game {

class ICameraControllerBase;

/// A pop-up at a city that asks whether the player buys a land colonist or a sea colonist.
class BuyColonistPopup : public IBuyColonistPopup {
public:
  engine::Ref<engine::Node> Panel;
  engine::Ref<ColonistBase> Land;
  engine::Ref<ColonistBase> Sea;

  void Setup(int32_t ownerId) override;
  Entity CurrentCity() const override { return city; }
  void SetCurrentCity(Entity value) override { city = value; }
  void RefreshPosition() override;
  /// The corners of the pop-up, in board units.
  std::vector<glm::vec3> Corners() const;

  ViewState State() const override { return state; }
  bool IsAnimating() const override { return false; }
  void Open(bool animating) override;
  void Close(bool animating) override;

protected:
  /// Does nothing, because the pop-up has no window frame.
  void OnCreated() override {}

private:
  bool hidesChoice(float height) const;
  /// Converts a point in the pop-up's units, relative to the city, to a position on the board.
  glm::vec3 onBoard(const ICameraControllerBase& camera, const glm::vec2& point) const;

  Entity city;
  ViewState state = ViewState::CLOSED;
};

/// Adds the pop-up to a canvas above the rest of the board.
BuyColonistPopup& AddBuyColonistPopup(engine::Node& canvas);

}  // namespace game
