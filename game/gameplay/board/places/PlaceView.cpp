#include "game/gameplay/board/places/PlaceView.h"

#include <utility>

#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float GlowPart = 2.4f;
constexpr float RingPart = 1.4f;
constexpr float ColumnWidth = 700;
constexpr float ColumnHeight = 400;
/// The height by which the column above a place overlaps its rim, in units of the canvas.
constexpr float RimOverlap = 8;
/// The duration of the animation of bought colonists.
constexpr double PurchaseTime = 1.3;
// Bought colonists fly down to their places. These are the heights above the places where they start, in units of the
// canvas. Ships start higher, because their place is lower: both kinds seem to come from one point above the city.
constexpr float HeightOfMen = 90;
constexpr float HeightOfShips = 270;
/// The scale of a place that the player can choose, while the pointer is on it.
constexpr float OfferedSize = 1.18f;

constexpr glm::vec4 RefusedColor = ColorExtender::FromBytes(224, 52, 32);
/// Seconds in which the light around a place goes on or off.
constexpr double GlowTime = 0.5;
/// Seconds until the red light of a city that the player can't pay is at its brightest. It goes out as slowly.
constexpr double RefusalTime = 0.7;

/// Adds a column for pieces at a place. `distance` is from the middle of the place to its first piece. For a positive
/// value, the column grows upwards, otherwise downwards.
engine::Node& addStack(engine::Node& parent, std::string name, float distance) {
  engine::Node& stack = look::AddColumn(parent, std::move(name), 2);
  const bool isAbove = distance > 0;
  stack.Find<engine::VerticalGroup>()->SetAlignment({0.5f, isAbove ? 0 : 1});
  auto& place = engine::Rectangle::Of(stack);
  place.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  place.SetPivot({0.5f, isAbove ? 0 : 1});
  place.SetSizeDelta({ColumnWidth, ColumnHeight});
  place.SetAnchoredPosition({0, distance});
  return stack;
}

}  // namespace

void PlaceView::Refresh(const ReadableGame& model) {
  const auto setup = [&](ColonistHolder& holder, ColonistType type, int32_t bought) {
    const bool isComing = incomingPlayer != -1 && incomingType == type;
    holder.Setup(model, Place, type, isComing ? incomingPlayer : buyer, isComing ? 1 : bought);
  };
  setup(*Land, ColonistType::LandColonist, boughtLand);
  setup(*Sea, ColonistType::SeaColonist, boughtSea);
  showPlannedColonists(model);
}

void PlaceView::showPlannedColonists(const ReadableGame& model) {
  for (engine::Node* child : PlannedColonists->Children()) child->DestroyNow();
  for (const auto& [type, count] :
       {std::pair{ColonistType::LandColonist, boughtLand}, {ColonistType::SeaColonist, boughtSea}}) {
    if (count < 1) continue;
    auto& piece = AddColonist(*PlannedColonists);
    piece.StandsOnBoard = true;
    piece.Setup(model, buyer, type, count);
    piece.SetSelected(true);
  }
  PlannedColonists->SetActive(boughtLand + boughtSea > 0);
}

void PlaceView::SetIncomingColonist(int32_t playerId, ColonistType type) {
  incomingPlayer = playerId;
  incomingType = type;
}

void PlaceView::AddBoughtColonist(int32_t playerId, ColonistType type) {
  buyer = playerId;
  ++(type == ColonistType::LandColonist ? boughtLand : boughtSea);
  PlaceView::Refresh(GameOf(*this));
}

void PlaceView::ResetBoughtColonist(int32_t, ColonistType type) {
  (type == ColonistType::LandColonist ? boughtLand : boughtSea) = 0;
  PlaceView::Refresh(GameOf(*this));
}

void PlaceView::AnimateBuyColonists(int32_t playerId, std::function<void()> finished) {
  for (const auto& [holder, height] : {std::pair{Land, HeightOfMen}, {Sea, HeightOfShips}}) {
    if (auto* piece = holder->GetPlayerColonistInHolder(playerId)) piece->StartCreateAnimation(height);
  }
  StartRoutine(engine::Later(engine::Seconds(PurchaseTime), std::move(finished)));
}

void PlaceView::refreshGlow() {
  const glm::vec4 color = isSelected ? SelectedColor : AvailableColor;
  fadeGlow(isAvailable || isSelected ? color : ColorExtender::ModifyAlpha(glow, 0));
  for (engine::Node* part : {&Body->GetNode(), &Glow->GetNode()}) {
    engine::Move(engine::LocalScale(*part), glm::vec3(size()), {.Duration = 0.12});
  }
}

float PlaceView::size() const {
  return isAvailable && isPointedAt ? OfferedSize : 1;
}

void PlaceView::fadeGlow(const glm::vec4& color) {
  if (std::exchange(glow, color) == color) return;
  Glow->GetNode().SetActive(true);
  engine::Move(engine::ColorOf(*Ring), color, {.Duration = GlowTime});
  engine::Move(engine::ColorOf(*Glow), color, {.Duration = GlowTime}).SetCompletion([this, isOn = color.a > 0] {
    Glow->GetNode().SetActive(isOn);
  });
}

void PlaceView::answerPointer(bool pointedAt) {
  isPointedAt = pointedAt;
  if (isAvailable) refreshGlow();
}

void PlaceView::EnableSelectionAnimation(bool enabled) {
  if (enabled != isAvailable) SetAsAvailableToSelect(enabled);
}

void PlaceView::SetSelected(bool selected) {
  isSelected = selected;
  refreshGlow();
}

void PlaceView::SetAsAvailableToSelect(bool available) {
  isAvailable = available && CanBeChosen;
  refreshGlow();
}

void PlaceView::ShowGlow(int32_t playerId, bool withGlowOnColonists) {
  SetAsAvailableToSelect(true);
  for (const auto& holder : {Land, Sea}) {
    for (const auto& piece : holder->Colonists()) {
      piece->SetAvailableToSelect(withGlowOnColonists && piece->OwnerId() == playerId);
    }
  }
}

void PlaceView::ResetGlow() {
  isAvailable = false;
  refreshGlow();
  for (const auto& holder : {Land, Sea}) {
    for (const auto& piece : holder->Colonists()) piece->SetAvailableToSelect(false);
  }
}

void PlaceView::ShadeOffWithoutHouses(bool shaded) {
  Body->SetAlpha(shaded ? ShadedAlpha : 1);
  for (const auto& holder : {Land, Sea}) holder->ShadeOff(shaded);
}

void PlaceView::PulseCity() {
  Pulse(Body->GetNode(), size());
}

void PlaceView::CantBuildGlow() {
  glow = ColorExtender::ModifyAlpha(RefusedColor, 0);
  Glow->GetNode().SetActive(true);
  auto flash = engine::Sequence(*Glow);
  for (const auto& part : {Glow, Ring}) {
    const auto color = engine::ColorOf(*part);
    flash.Insert(0, engine::MoveFrom(color, glow, RefusedColor, {.Duration = RefusalTime}));
    flash.Insert(RefusalTime, engine::Move(color, glow, {.Duration = RefusalTime}));
  }
  flash.SetCompletion([this] {
    Glow->GetNode().SetActive(false);
    refreshGlow();
  });
}

void FurnishPlace(PlaceView& view, Entity place, float size) {
  engine::Node& node = view.GetNode();
  view.Place = place;
  auto& glow = look::AddPicture(node, "Glow", "glow");
  glow.SetTakesHits(false);
  glow.GetRectangle().SetSizeDelta(glm::vec2(size * GlowPart));
  glow.GetRectangle().SetAnchoredPosition({0, 0});
  glow.SetAlpha(0);
  glow.GetNode().SetActive(false);
  view.Glow = glow;
  auto& ring = look::AddPicture(glow.GetNode(), "Ring", "circle");
  ring.SetTakesHits(false);
  ring.SetAlpha(0);
  ring.GetRectangle().SetSizeDelta(glm::vec2(size * RingPart));
  ring.GetRectangle().SetAnchoredPosition({0, 0});
  view.Ring = ring;
  engine::Node& body = look::AddBox(node, "Body", glm::vec2(size)).GetNode();
  view.Body = body.Add<engine::ElementGroup>();
  engine::Node& above = addStack(node, "Above", size * 0.5f - RimOverlap);
  engine::Node& below = addStack(node, "Below", -size * 0.5f);
  view.Above = above;
  view.Below = below;
  engine::Node& planned = look::AddRow(above, "PlannedColonists");
  planned.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  planned.SetActive(false);
  view.PlannedColonists = planned;
  view.Land = AddColonistHolder(above, "Land");
  view.Sea = AddColonistHolder(below, "Sea");
}

}  // namespace game
