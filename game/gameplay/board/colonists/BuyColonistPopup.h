#pragma once

#include <cstdint>
#include <vector>

#include "game/gameplay/board/colonists/ColonistBase.h"
#include "game/gameplay/controller/windows/IBuyColonistPopup.h"

namespace game {

class ICameraControllerBase;
enum class PlayerColor : int32_t;

/// Stands at a city and asks whether a colonist goes by land or by sea.
class BuyColonistPopup : public IBuyColonistPopup {
public:
  engine::Ref<engine::Node> Panel;
  engine::Ref<ColonistBase> Land;
  engine::Ref<ColonistBase> Sea;

  void Setup(int32_t ownerId) override;
  Entity CurrentCity() const override { return city; }
  void SetCurrentCity(Entity value) override { city = value; }
  void RefreshPosition() override;
  void PulseKinds() override;
  /// On the board.
  std::vector<glm::vec3> Corners() const;

  ViewState State() const override { return state; }
  bool IsAnimating() const override { return false; }
  void Open(bool animating) override;
  void Close(bool animating) override;

protected:
  /// It is no window with a frame.
  void OnCreated() override {}

private:
  void showWhole();
  bool hidesChoice(float height) const;
  /// Of a point of this window, in its own units.
  glm::vec3 onBoard(const ICameraControllerBase& camera, const glm::vec2& point) const;

  Entity city;
  ViewState state = ViewState::CLOSED;
};

/// Over everything else on the board's canvas.
BuyColonistPopup& AddBuyColonistPopup(engine::Node& canvas);

}  // namespace game
