#pragma once

#include <cstdint>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/board/IColonistBase.h"
#include "game/rules/model/ColonistType.h"

namespace game {

class ReadableGame;
enum class PlayerColor : int32_t;

/// A colonist on the board. Several of one player at one place are one piece with their number.
class ColonistBase : public engine::Element, public IColonistBase {
public:
  /// It stays on the ground while the figure rises.
  engine::Ref<engine::PictureView> Shadow;
  engine::Ref<engine::Node> Figure;
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<engine::PictureView> Color;
  engine::Ref<engine::PictureView> Illustration;
  /// The foam around a ship that lies at rest.
  engine::Ref<engine::PictureView> Wave;
  engine::Ref<engine::Label> Count;
  /// Wooden pieces have a body there. In windows they are pictures.
  bool StandsOnBoard = false;

  void Setup(const ReadableGame& model, int32_t owner, ColonistType type, int32_t count);
  int32_t OwnerId() const { return owner; }

  void SetSelected(bool selected) override;
  void SetAvailableToSelect(bool available) override;
  bool IsAvailable() const { return isAvailable; }
  /// He is chosen, or can be.
  bool IsLit() const { return isSelected || isAvailable; }
  /// From 0, where he stands, to 1.
  void SetHeight(float height);
  /// The colonist has just come to the board.
  void StartCreateAnimation();

private:
  void refreshGlow();
  void refreshMeeple(ColonistType type, const glm::vec4& tint);
  void refreshSymbol(PlayerColor player, ColonistType type);

  engine::Ref<engine::Node> meeple;
  engine::Ref<engine::Node> symbol;
  int32_t owner = -1;
  bool isSelected = false;
  bool isAvailable = false;
};

/// A piece without an owner yet.
ColonistBase& AddColonist(engine::Node& parent);

}  // namespace game
