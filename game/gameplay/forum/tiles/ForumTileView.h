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

/// The picture of a forum tile: its person, an icon of its effect, and an icon of the card with which it takes effect.
/// Patricians have a red background, citizens a blue one.
class ForumTileView : public engine::Element {
public:
  engine::Event<void(ForumTileView& tile)> OnForumTileClicked;

  // Parts, which are set when the view is built. A small tile has no name.
  engine::Ref<engine::Node> Face;
  engine::Ref<engine::PictureView> Illustration, Effect, PersonaIcon;
  /// The layer that makes the illustration of an unavailable tile paler.
  engine::Ref<engine::PictureView> Dust;
  engine::Ref<Localize> Title;
  engine::Ref<engine::PictureView> Back;
  /// The green line around a chosen tile.
  engine::Ref<engine::PictureView> Chosen;
  engine::Ref<ForumTileTooltipTrigger> Tooltip;
  engine::Ref<SelectableComponent> Selectable;

  void Setup(Entity tile);
  void Setup(const ForumTile& tile);
  /// Shows an empty place.
  void SetupAsEmpty() { showBack(EmptyAlpha); }
  /// Shows the back of a hidden tile.
  void SetupAsUnrevealed() { showBack(1); }

  Entity ForumEntity() const { return forumEntity; }
  /// The shown tile. Its type is NoType if there is none.
  const ForumTile& Tile() const { return shown; }
  game::ForumTileType ForumTileType() const { return shown.ForumTileType; }
  bool IsSelected() const { return selected; }
  void SetSelected(bool value);
  /// Sets whether the tile looks available. If not, its illustration is dimmed, but not its name and its icons.
  void SetIllustrationActive(bool active);
  /// Makes the tile ignore clicks and the pointer.
  void DisableAllRaycastTargets();

private:
  static constexpr float EmptyAlpha = 0.3f;

  void showBack(float alpha);

  Entity forumEntity;
  ForumTile shown{};
  bool selected = false;
};

/// The size of a tile, in units of the canvas.
constexpr glm::vec2 ForumTileSize{160, 194};
constexpr float SmallForumTileSize = 80;

/// Adds a tile in the middle of its parent.
ForumTileView& AddForumTile(engine::Node& parent, std::string name = "Tile");
/// Adds a small square tile, for lists at the edge of the screen.
ForumTileView& AddSmallForumTile(engine::Node& parent, std::string name = "Tile");

/// Describes the effect of a tile under these rules. If the tile works with a card, the text begins with that card.
std::string DescribeForumTile(const ForumTile& tile, const RulesDataContainer& rules);

}  // namespace game
