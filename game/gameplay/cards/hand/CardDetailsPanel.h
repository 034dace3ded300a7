#pragma once

#include <array>
#include <functional>

#include "engine/interface/ElementGroup.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/gameplay/cards/hand/OverlayBackground.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/State.h"

namespace game {

/// The scale of a card that the player looks at.
constexpr float LargeCardScale = 1.4f;

/// A large card over the dimmed game, with its description and the player's forum tiles that change it. A click on the
/// card plays it; a click beside it puts it back.
class CardDetailsPanel : public engine::Element {
public:
  engine::Ref<OverlayBackground> Background;
  engine::Ref<CardView> Card;
  /// The card that was shown before. It moves aside while the next one comes.
  engine::Ref<CardView> FormerCard;
  /// The button around the large card.
  engine::Ref<engine::Button> Play;
  engine::Ref<engine::Button> Previous, Next;
  /// The line above the card. It tells that the card can't be played, or how the partner's turn goes on.
  engine::Ref<TextWithIcon_Core> Hint;
  /// The sheet with the description.
  engine::Ref<engine::ElementGroup> Sheet;
  std::array<engine::Ref<TextWithIcon_Core>, 3> Paragraphs;
  /// The line before each paragraph but the first.
  std::array<engine::Ref<engine::Node>, 2> Dividers;
  /// The icon above a partner's card: the personality that he suggests to play.
  engine::Ref<engine::PictureView> Suggestion;
  /// The text below the description of a partner's card: what the player may do because of it.
  engine::Ref<TextWithIcon_Core> BottomHint;

  /// The row of forum tiles that change the card, with a button that opens the rulebook page about them.
  engine::Ref<engine::Node> ForumTiles;
  engine::Ref<engine::Button> ForumTilesHelp;
  /// Adds the picture of a forum tile. Set by the room that draws forum tiles.
  std::function<void(engine::Node& parent, const ForumTile& tile)> AddForumTile;

  /// Shows a card of the hand. With a step of 1 or -1 the card is the next or the previous one, and comes from the
  /// side.
  void Show(const CardData& card, int step = 0);
  /// Shows the partner's card, with a text about what the player may do because of it.
  void ShowAsPartnerHint(Entity card, const std::string& hint);
  /// Shows above the partner's card which personality he suggests.
  void ShowSuggestion(PersonalityType personality);
  void Hide();
  /// Selects the card for keyboard and gamepad.
  void SelectDefaultSelectable();
  bool IsVisible() const { return GetNode().IsSwitchedOn(); }

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void describe(const CardData& card);
  void fadeTo(const CardData& card);
  void showForumTiles(const CardData& card);
  void open(bool isOwn, const std::string& hint);
  void enlargeFrom(const glm::vec2& place);
  void swipe(const CardData& former, int step);
};

CardDetailsPanel& AddCardDetailsPanel(engine::Node& screen);

}  // namespace game
