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

  // Raised when the pointer clicks on a province, enters it or leaves it. Not raised where something else lies above
  // the province.
  engine::Event<void(Entity province)> OnProvinceCliceked;  // Misspelt: OnProvinceClicked.
  engine::Event<void(Entity province)> OnProvinceEnter;
  engine::Event<void(Entity province)> OnProvinceExit;
  /// Raised when the sea or the margin of the map is clicked.
  engine::Event<void()> OnMapClicked;

  /// Adds the provinces, cities, lines and everything else that can be clicked. Call it after the board is loaded.
  virtual void Setup() = 0;
  /// The view of a province. If the board has none, a stand-in that does nothing is returned.
  virtual IProvinceView& GetProvinceViewByEntity(Entity province) = 0;
  /// The position in the world of a city, line, starting place, trading post or province sign.
  virtual glm::vec3 PositionOf(Entity place) const = 0;
  /// The position in the world of the sign with the coins that every Prefect gets on this map. nullopt if the map has
  /// no such sign.
  virtual std::optional<glm::vec3> BonusCoinsHeaderMarker() const = 0;
  /// Shows or hides a dark shade over the map, which makes the player's choices stand out.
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
