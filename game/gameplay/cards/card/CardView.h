#pragma once

#include <vector>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/cards/card/CardEffect.h"
#include "game/rules/model/CardData.h"
#include "game/rules/model/GoodType.h"

namespace game {

enum class ScoringType : int32_t;

/// The size of a card at scale 1, in units of the canvas.
constexpr glm::vec2 CardSize{200, 300};
/// The height of a personality's name on a card, and of its whole header: the name, and below it the icons of its
/// effect. Both in units of the canvas, at scale 1.
constexpr float TitleHeight = 34;
constexpr float HeaderHeight = TitleHeight + EffectHeight;
/// The space between two headers, in units of the canvas.
constexpr float HeaderGap = 2;
/// The width of the border around the card's contents, in units of the canvas.
constexpr float CardBorder = 7;

/// Sizes of the texts and icons on a card. On a small card, names are larger and have no icon beside them, and the god
/// has only an icon.
struct CardTitle {
  float NameSize = 22;
  float Height = TitleHeight;
  float SignsHeight = EffectHeight;
  bool HasSign = true;
  /// Whether the name and the icons of the effect are shown. They don't fit if only a strip of the card is visible.
  bool HasName = true;
  /// The width of the right part that the next card in a hand covers, in units of the canvas.
  float HiddenWidth = 0;
  float FootHeight = 38;
  bool NamesGod = true;
  /// Whether a card with two personalities shows the icons of their effects. Without them, more of the illustration is
  /// visible.
  bool HasSignsOfTwo = true;
  bool operator==(const CardTitle&) const = default;
};
/// Sizes of the texts and icons on cards that are drawn small, and that no other card covers.
constexpr CardTitle SmallCardTitle{.NameSize = 38,
                                   .Height = 42,
                                   .SignsHeight = 46,
                                   .HasSign = false,
                                   .FootHeight = 48,
                                   .NamesGod = false,
                                   .HasSignsOfTwo = false};

/// The face of a card: the headers of its personalities above an illustration. Clicks and drags only raise events.
class CardView : public engine::Element,
                 public engine::PointerDownHandler,
                 public engine::PointerUpHandler,
                 public engine::PointerExitHandler,
                 public engine::DragHandler {
public:
  using CardEvent = engine::Event<void(CardView&)>;
  CardEvent OnCardClicked;
  /// Raised when the player begins to drag the card upwards. A player who moves sideways along the hand looks for
  /// another card.
  CardEvent OnCardDragged;
  CardEvent OnCardDragEnded;

  // Parts, which are set when the view is built.
  engine::Ref<engine::PictureView> Frame;
  engine::Ref<engine::Node> Headers;
  engine::Ref<engine::PictureView> Illustration;
  /// The card that a Magister would copy. It is faded in and out over the Magister.
  engine::Ref<engine::ElementGroup> LastPlayed;
  engine::Ref<engine::PictureView> LastPlayedIllustration;
  engine::Ref<engine::Node> LastPlayedHeaders;
  engine::Ref<engine::PictureView> Dust;
  engine::Ref<engine::Node> Scoring;
  engine::Ref<engine::PictureView> ScoringIcon;
  engine::Ref<engine::Label> ScoringName, ScoringPoints;

  void Setup(Entity card);
  void Setup(const CardData& card);
  Entity CardEntity() const { return shown.CardEntity; }
  const CardData& Shown() const { return shown; }
  bool IsDiscarded() const { return isDiscarded; }
  bool IsDragging() const { return isDragging; }
  /// The pointer that drags the card, in pixels of the screen.
  const glm::vec2& DragPosition() const { return dragPosition; }
  /// What is under the pointer that drags the card; null for nothing.
  const engine::Node* DragTarget() const { return dragTarget.Get(); }

  /// Shows the card's god, and the points for each thing that he counts. `good` is only used for Minerva, whose points
  /// depend on it.
  void SetCardScoringAndVisibility(bool visible, bool teamPlay, ScoringType god, GoodType good);
  /// Dims the illustration at once. AnimateDiscardedOverlay does it gradually.
  void DimIllustration(bool dimmed);
  void AnimateDiscardedOverlay(bool show);
  /// Dims the whole card except for its texts.
  void EnableDiscardedOverlay(bool show);
  void ShowLastPlayedCard(const std::vector<PersonalityType>& personalities);
  void HideLastPlayedCard();
  /// Does the same as a click on the card. Used for gamepads.
  void ForceClick();
  void SetTitle(const CardTitle& value);

  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnDragged(engine::Pointer& pointer) override;

protected:
  void OnEnabled() override { isDragging = false; }

private:
  void printPersonalities();
  void fitTitles();
  void fitTitles(const engine::Node& headers, engine::PictureView& illustration) const;
  void fitFoot();

  CardData shown;
  bool isDiscarded = false;
  bool isDown = false;
  bool isDragging = false;
  CardTitle title;
  glm::vec2 dragPosition{0};
  engine::Ref<engine::Node> dragTarget;
  engine::Motion preview;
};

/// Adds a card in the middle of its parent.
CardView& AddCard(engine::Node& parent, std::string name = "Card");
/// Adds the back of a hidden card.
engine::PictureView& AddCardBack(engine::Node& parent, std::string name = "Back");

}  // namespace game
