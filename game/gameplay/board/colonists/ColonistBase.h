#pragma once

#include <cstdint>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/board/IColonistBase.h"
#include "game/rules/model/ColonistType.h"

namespace game {

class ReadableGame;
enum class PlayerColor : int32_t;

/// A colonist's piece on the board. If a player has several colonists of one kind at a place, one piece shows their
/// number.
class ColonistBase : public engine::Element, public IColonistBase {
public:
  /// The shadow, which stays on the ground while the figure rises.
  engine::Ref<engine::PictureView> Shadow;
  engine::Ref<engine::Node> Figure;
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<engine::PictureView> Color;
  engine::Ref<engine::PictureView> Illustration;
  /// The foam around a ship that isn't moving.
  engine::Ref<engine::PictureView> Wave;
  engine::Ref<engine::Label> Count;
  /// Whether the piece stands on the board and not in a window. Wooden pieces are solid bodies on the board, and
  /// pictures in windows.
  bool StandsOnBoard = false;

  void Setup(const ReadableGame& model, int32_t owner, ColonistType type, int32_t count);
  int32_t OwnerId() const { return owner; }

  void SetSelected(bool selected) override;
  void SetAvailableToSelect(bool available) override;
  bool IsAvailable() const { return isAvailable; }
  /// Whether the colonist is selected or can be selected.
  bool IsLit() const { return isSelected || isAvailable; }
  void ShadeOff(bool shaded);
  /// Raises the figure above the ground: 0 is a standing colonist, 1 the highest point of a move.
  void SetHeight(float value);
  float Height() const { return height; }
  /// Plays the animation of a new colonist: he grows at a point above his place, and flies down to it. `height` is the
  /// height of that point in units of the canvas.
  void StartCreateAnimation(float height);

private:
  void refreshGlow();
  void refreshMeeple(ColonistType type);
  void refreshSymbol(PlayerColor player, ColonistType type);

  engine::Ref<engine::Node> meeple;
  engine::Ref<engine::Node> symbol;
  glm::vec4 tint{1};
  float height = 0;
  int32_t owner = -1;
  bool isSelected = false;
  bool isAvailable = false;
};

/// Adds a piece that doesn't belong to a player yet. Call Setup next.
ColonistBase& AddColonist(engine::Node& parent);

}  // namespace game
