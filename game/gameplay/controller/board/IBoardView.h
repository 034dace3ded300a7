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

  // Events of the pointer on a province with nothing above it.
  engine::Event<void(Entity province)> OnProvinceCliceked;
  engine::Event<void(Entity province)> OnProvinceEnter;
  engine::Event<void(Entity province)> OnProvinceExit;
  /// The sea or the margin of the map was clicked.
  engine::Event<void()> OnMapClicked;

  /// Adds everything that can be clicked. Call it after the scene has loaded the board.
  virtual void Setup() = 0;
  /// The view of a province. If there is none, a stand-in that does nothing.
  virtual IProvinceView& GetProvinceViewByEntity(Entity province) = 0;
  /// The position of a city, line, starting place, trading post or province sign in the world.
  virtual glm::vec3 PositionOf(Entity place) const = 0;
  /// The position of the sign with the coins that the map gives every Prefect, if it has one.
  virtual std::optional<glm::vec3> BonusCoinsHeaderMarker() const = 0;
  /// Shows or hides a dark background behind the things that the player should look at.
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
