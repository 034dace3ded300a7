#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/events/Event.h"
#include "game/rules/model/Entity.h"

namespace game {

class IProvinceView;

/// The board itself: its map and its provinces.
class IBoardView {
public:
  struct StandIn;
  virtual ~IBoardView() = default;

  // The pointer is on a province and on nothing above it.
  engine::Event<void(Entity province)> OnProvinceCliceked;
  engine::Event<void(Entity province)> OnProvinceEnter;
  engine::Event<void(Entity province)> OnProvinceExit;
  /// On the sea or on the margin.
  engine::Event<void()> OnMapClicked;

  /// Lays everything that can be clicked over the board. The game has its board by then.
  virtual void Setup() = 0;
  /// One that does nothing where there is none.
  virtual IProvinceView& GetProvinceViewByEntity(Entity province) = 0;
  /// Where a city, a line, a starting place, a trading post or the sign of a province is.
  virtual glm::vec3 PositionOf(Entity place) const = 0;
  /// Where the map tells what it gives every Prefect, if it does.
  virtual std::optional<glm::vec3> BonusCoinsHeaderMarker() const = 0;
  /// Behind what the player has to look at.
  virtual void ShowDarkBackground(bool visible) = 0;
};

struct IBoardView::StandIn : IBoardView {
  void Setup() override {}
  IProvinceView& GetProvinceViewByEntity(Entity) override;
  glm::vec3 PositionOf(Entity) const override { return {}; }
  std::optional<glm::vec3> BonusCoinsHeaderMarker() const override { return {}; }
  void ShowDarkBackground(bool) override {}
};

}  // namespace game
