#pragma once

#include <cstdint>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/board/IColonistBase.h"
#include "game/rules/model/Enumerations.h"

namespace game {

class GameModel;
enum class PlayerColor : int32_t;

/// A colonist on the board. Several of one player at one place are one piece with their number.
class ColonistBase : public engine::Element, public IColonistBase {
public:
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<engine::PictureView> Color;
  engine::Ref<engine::PictureView> Illustration;
  engine::Ref<engine::PictureView> Badge;
  engine::Ref<engine::Label> Count;
  /// On the tilted board it may be a wooden piece, as the player likes it better. In rows and windows it is a picture.
  bool MayBeWooden = false;

  void Setup(const GameModel& model, int32_t owner, ColonistType type, int32_t count);
  int32_t OwnerId() const { return owner; }

  void SetSelected(bool selected) override;
  void SetAvailableToSelect(bool available) override;
  bool IsAvailable() const { return isAvailable; }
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
