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

/// In units of the canvas, before it is scaled.
constexpr glm::vec2 CardSize{200, 300};
/// The name of a personality, and below it what it does.
constexpr float TitleHeight = 34;
constexpr float HeaderHeight = TitleHeight + EffectHeight;
/// Between two of them.
constexpr float HeaderGap = 2;
/// Around what is printed on the card.
constexpr float CardBorder = 7;

/// How a card writes what is on it. Where it is drawn small, its names are larger and take the place of their signs,
/// and its god has only a sign.
struct CardTitle {
  float NameSize = 22;
  float Height = TitleHeight;
  float SignsHeight = EffectHeight;
  bool HasSign = true;
  /// At the right end, the next card may lie over it.
  float HiddenWidth = 0;
  float FootHeight = 38;
  bool NamesGod = true;
  /// Without them, a card with two personalities has the names alone: they tell what it does, and its face is seen.
  bool HasSignsOfTwo = true;
  bool operator==(const CardTitle&) const = default;
};
/// For cards that are drawn small and covered by nothing.
constexpr CardTitle SmallCardTitle{.NameSize = 38,
                                   .Height = 42,
                                   .SignsHeight = 46,
                                   .HasSign = false,
                                   .FootHeight = 48,
                                   .NamesGod = false,
                                   .HasSignsOfTwo = false};

/// The face of a card: the names of its personalities above their figure. It tells what is done to it; others answer.
class CardView : public engine::Element,
                 public engine::PointerDownHandler,
                 public engine::PointerUpHandler,
                 public engine::PointerExitHandler,
                 public engine::DragHandler {
public:
  using CardEvent = engine::Event<void(CardView&)>;
  CardEvent OnCardClicked;
  /// With each step of a pull towards the map.
  CardEvent OnCardDragged;
  CardEvent OnCardDragEnded;

  // Its parts.
  engine::Ref<engine::PictureView> Frame;
  engine::Ref<engine::Node> Headers;
  engine::Ref<engine::PictureView> Illustration;
  /// The card that a Magister would copy, seen through from time to time.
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
  /// Whether the click was the second one of a double click.
  bool IsDoubleClicked() const { return isDoubleClicked; }
  /// From its place to where the pointer has pulled it, in units of its parent.
  const glm::vec2& DragWay() const { return dragWay; }
  /// Whether the pointer is above that place, over the map. Who moves it back has thought better of it.
  bool IsOverMap() const { return isOverMap; }

  /// The god of the card, with the points for each thing that he counts. For a specialist, its good.
  void SetCardScoringAndVisibility(bool visible, bool teamPlay, ScoringType god, GoodType good);
  /// The names of its other personalities fade.
  void ShowPlayedAs(PersonalityType personality);
  /// Its figure alone, at once or in a moment.
  void DimIllustration(bool dimmed);
  void AnimateDiscardedOverlay(bool show);
  /// Dims the whole card. What is written on it stays clear.
  void EnableDiscardedOverlay(bool show);
  void ShowLastPlayedCard(const std::vector<PersonalityType>& personalities);
  void HideLastPlayedCard();
  /// As a click does, with the gamepad.
  void ForceClick();
  void SetTitle(const CardTitle& value);

  void OnPointerDown(engine::Pointer& pointer) override;
  void OnPointerUp(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnDragged(engine::Pointer& pointer) override;

protected:
  void OnEnabled() override { isDragging = false; }

private:
  void follow(const engine::Pointer& pointer);
  void printPersonalities();
  void fitTitles();
  void fitTitles(const engine::Node& headers, engine::PictureView& illustration) const;
  void fitFoot();

  CardData shown;
  bool isDiscarded = false;
  bool isDown = false;
  bool isDragging = false;
  bool isDoubleClicked = false;
  bool isOverMap = false;
  CardTitle title;
  glm::vec2 dragWay{0};
  engine::Motion preview;
};

/// A card in the middle of its parent.
CardView& AddCard(engine::Node& parent, std::string name = "Card");
/// Its back, which hides what it is.
engine::PictureView& AddCardBack(engine::Node& parent, std::string name = "Back");

}  // namespace game
