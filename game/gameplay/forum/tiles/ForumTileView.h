#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/localization/Localize.h"
#include "game/rules/model/State.h"

namespace game {

class ForumTileTooltipTrigger;
class SelectableComponent;

/// A forum tile: a person of the forum, the card that he goes with, and a picture of what he does. Patricians stand on
/// red ground, citizens on blue. It tells of clicks; others know what they mean.
class ForumTileView : public engine::Element {
public:
  engine::Event<void(ForumTileView& tile)> OnForumTileClicked;

  // Its parts. A small tile has no name.
  engine::Ref<engine::Node> Face;
  engine::Ref<engine::PictureView> Illustration, Dust, Effect, PersonaIcon;
  engine::Ref<Localize> Title;
  engine::Ref<engine::PictureView> Back;
  /// A green line around it.
  engine::Ref<engine::PictureView> Chosen;
  engine::Ref<ForumTileTooltipTrigger> Tooltip;
  engine::Ref<SelectableComponent> Selectable;

  void Setup(Entity tile);
  void Setup(const ForumTile& tile);
  /// Nothing lies here.
  void SetupAsEmpty() { showBack(EmptyAlpha); }
  /// Its back is seen.
  void SetupAsUnrevealed() { showBack(1); }

  Entity ForumEntity() const { return forumEntity; }
  /// Of no type if none is shown.
  const ForumTile& Tile() const { return shown; }
  game::ForumTileType ForumTileType() const { return shown.ForumTileType; }
  bool IsSelected() const { return selected; }
  void SetSelected(bool value);
  /// Dimmed where it cannot be taken. Its name and its effect stay clear.
  void SetIllustrationActive(bool active);
  /// Only to be looked at.
  void DisableAllRaycastTargets();

private:
  static constexpr float EmptyAlpha = 0.3f;

  void showBack(float alpha);

  Entity forumEntity;
  ForumTile shown{};
  bool selected = false;
};

/// In units of the canvas.
constexpr glm::vec2 ForumTileSize{160, 194};
constexpr float SmallForumTileSize = 80;

/// In the middle of its parent.
ForumTileView& AddForumTile(engine::Node& parent, std::string name = "Tile");
/// A square one for lists at the edge of the screen.
ForumTileView& AddSmallForumTile(engine::Node& parent, std::string name = "Tile");

/// What the tile does with its card, in the game that is played.
std::string DescribeForumTile(const ForumTile& tile, const RulesDataContainer& rules, std::string_view behindCard = {});

}  // namespace game
