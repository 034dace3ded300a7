/*
 * Draws a road or a sea route as a row of dashes and shows how it answers the pointer and the
 * offer of a move. AddLineView creates nodes on three layers and ends with Setup, which turns the
 * line's curve into the points that drawing, hit tests and distances share. ShowRange and
 * HideRange set the status, SetPointedAt the state of the pointer, and all of them lead to
 * answerPointer, which picks a motion. The motions write to light and reach and mark the graphic
 * as changed, and Draw paints from these values.
 */
#include "game/gameplay/board/places/LineView.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <numbers>
#include <utility>

#include "engine/graphics/DrawList.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LineGroup.h"
#include "engine/motion/Motion.h"
#include "game/catalogue/boards/BoardCurve.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTags.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Width = 9;
// This band lies under the line of width 9, so 6.5 units of it show on each side.
constexpr float WidthInReach = 22;
// The distance asked for between two neighbouring points. A dash fills one such step, and the gap
// after it the next.
constexpr float Dash = 14;
/// The size of the discs at both ends of a line that a colonist can reach, in units of the canvas.
constexpr float EndSize = 34;
/// The number of points between a disc and its end of the line.
constexpr size_t PointsBesideEnd = 2;
constexpr float RangeSize = 58;
/// The width of the light behind the number of steps, relative to the number's sign.
constexpr float RangeLightPart = 2.4f;
/// The distance between a colonist on the line and the number of steps below him, in units of the canvas. Both can be
/// clicked.
constexpr float RangeBelowColonist = 62;
/// The radius of a place's sign, in board units, while the camera is near.
constexpr float SmallestSign = 0.6f;

constexpr glm::vec4 RoadColor = ColorExtender::FromBytes(122, 52, 28);
constexpr glm::vec4 SeaColor = ColorExtender::FromBytes(30, 84, 116);
constexpr glm::vec4 ReachColor = ColorExtender::FromBytes(255, 208, 66);
constexpr glm::vec4 OutOfReach{1, 1, 1, 0.5f};
constexpr glm::vec4 RefusedLineColor = ColorExtender::FromBytes(214, 48, 30);

/// The size of a line under the pointer, if the player can choose the line.
constexpr float OfferedLineSize = 1.1f;
/// The duration of one pulse or flash of a line under the pointer, in seconds.
constexpr double PulseTime = 3;
/// Seconds in which the colour of a line in reach, or the light under the pointer, appears or goes.
constexpr double FadeTime = 0.5;
constexpr float FlashAlpha = 0.5f;

/// The curve of a line in board units, extended at both ends up to the signs of the two places.
std::vector<glm::vec2> wholeCurveOf(const LineTag& line) {
  // Finds the point 0.6 board units from the middle of the place towards the curve. If the curve
  // ends 2 units away, the part is 0.6 / 2 = 0.3. If it ends nearer than 0.6, the part is 1 and
  // the added points fall on the end itself. The lower bound of the divisor also rules out a
  // division by zero.
  const auto endAt = [](const PlaceTag& place, const glm::vec2& curve) {
    const glm::vec2 middle(place.GetTransform().Position());
    const float distance = glm::distance(middle, curve);
    return glm::mix(middle, curve, std::min(SmallestSign / std::max(distance, SmallestSign), 1.f));
  };
  std::vector<glm::vec2> curve = line.Points;
  const glm::vec2 first = endAt(*line.StartLinkedCity, curve.front());
  const glm::vec2 last = endAt(*line.EndLinkedPlace, curve.back());
  const std::vector before{first, glm::mix(first, curve.front(), 1 / 3.f), glm::mix(first, curve.front(), 2 / 3.f)};
  const std::vector after{glm::mix(curve.back(), last, 1 / 3.f), glm::mix(curve.back(), last, 2 / 3.f), last};
  curve.insert(curve.begin(), before.begin(), before.end());
  curve.insert(curve.end(), after.begin(), after.end());
  return curve;
}

}  // namespace

// Has to run once per view, after Marker and Range are set: it appends to the points, and it moves
// Marker and the parent of Range.
void LineView::Setup(const LineTag& line) {
  Line = line.Entity;
  kind = line.ColonistType;
  isCrossing = line.OnlyVirtualHolders;
  const glm::vec2 center(line.MiddlePosition());
  for (const auto& point : EvenlySpacedPoints(wholeCurveOf(line), Dash / UnitsPerBoardUnit)) {
    points.push_back((point - center) * UnitsPerBoardUnit);
  }
  glm::vec2 reach(0);
  for (const auto& point : points) reach = glm::max(reach, glm::abs(point));
  // The middle of the line needn't be the middle of its extent, so the larger side counts twice.
  // Points from -50 to 80 give 2 * 80 + 2 * 9 = 178, which leaves room for the line's width.
  GetRectangle().SetSizeDelta(2.f * reach + 2 * Width);
  GetRectangle().SetAnchoredPosition(center * UnitsPerBoardUnit);
  for (engine::Node* standing : {Marker.Get(), Range->Parent()}) {
    engine::Rectangle::Of(*standing).SetAnchoredPosition(line.Stand * UnitsPerBoardUnit);
  }
}

// incomingPlayer is read only here, so setting or resetting it has no effect until the next
// Refresh.
void LineView::Refresh(const ReadableGame& model) {
  Colonists->Setup(model, Line, kind, incomingPlayer, 1);
}

void LineView::PlayArrival(int32_t playerId) {
  const auto* colonist = Colonists->GetPlayerColonistInHolder(playerId);
  if (colonist && Colonists->Colonists().size() > 1) Settle(*colonist->Figure, 0);
}

// Measures to the points and not to the dashes between them, so beside the middle of a dash the
// result is a little too large. The node needs a Canvas above it.
float LineView::DistanceTo(const glm::vec2& pixel) const {
  const auto& canvas = *GetNode().FindAbove<engine::Canvas>();
  float nearest = std::numeric_limits<float>::max();
  for (const auto& point : points) {
    const glm::vec2 seen = canvas.ToScreen(GetRectangle().PointToWorld({point, 0}));
    nearest = std::min(nearest, glm::distance(seen, pixel));
  }
  return nearest;
}

void LineView::ShowRange(int32_t steps) {
  status = LineStatus::Available;
  RangeText->SetText(std::to_string(steps));
  for (engine::Node* part : {Range.Get(), &RangeLight->GetNode()}) {
    part->SetActive(true);
    // The offset depends on who stands here at this moment, so the colonists have to be up to date
    // before the call.
    engine::Rectangle::Of(*part).SetAnchoredPosition({0, OccupyingColonist() ? -RangeBelowColonist : 0});
  }
  fadeReach(1);
  answerPointer();
}

void LineView::HideRange(LineStatus newStatus) {
  status = newStatus;
  // The node is hidden and doesn't get OnPointerExit any more, so reset the state here.
  isPointedAt = false;
  Range->SetActive(false);
  RangeLight->GetNode().SetActive(false);
  fadeReach(0);
  answerPointer();
}

void LineView::SetPointedAt(bool pointedAt) {
  isPointedAt = pointedAt;
  answerPointer();
}

void LineView::answerPointer() {
  // The old motion has to end first, or it would go on writing to the light along with the new
  // one.
  answer.Kill();
  const bool isRefused = isPointedAt && !ignoresHover && status == LineStatus::NotAvailable &&
                         std::ranges::none_of(Colonists->Colonists(), &ColonistBase::IsLit);
  if (!isOffered() && !isRefused) {
    // Starts from the light as it is now, so a pulse that is broken off halfway dims without a
    // jump.
    const auto fade = [this, from = light](float part) {
      shine(ColorExtender::ModifyAlpha(from, from.a * (1 - part)));
    };
    if (light.a > 0) answer = engine::Run(*this, fade, {.Duration = FadeTime});
    return;
  }
  const glm::vec4 color = isOffered() ? AvailableColor : ColorExtender::ModifyAlpha(RefusedLineColor, FlashAlpha);
  // The sine is zero at both ends and highest halfway, so repeated pulses join smoothly. A quarter
  // of the way through the red flash, the alpha is 0.5 * 0.71, or about 0.35.
  const auto pulse = [this, color](float part) {
    shine(ColorExtender::ModifyAlpha(color, color.a * std::sin(part * std::numbers::pi_v<float>)));
  };
  answer = engine::Run(*this, pulse, {.Duration = PulseTime, .Curve = engine::Ease::Linear});
  if (isOffered()) answer.Repeat();
}

void LineView::fadeReach(float goal) {
  // The old motion ends even if the goal is already reached, because it could still carry the
  // value away from it. A new one starts from the present value, so a fade that turns round
  // halfway doesn't jump.
  reaching.Kill();
  if (reach == goal) return;
  const auto step = [this, from = reach, goal](float part) {
    reach = glm::mix(from, goal, part);
    markChanged();
  };
  reaching = engine::Run(*this, step, {.Duration = FadeTime});
}

void LineView::shine(const glm::vec4& color) {
  light = color;
  RangeLight->SetColor(color);
  markChanged();
}

void LineView::SetInteractable(bool interactable) {
  SetTakesHits(interactable);
}

void PartOfLine::OnPointerEnter(engine::Pointer&) {
  Whole->SetPointedAt(true);
}

void PartOfLine::OnPointerExit(engine::Pointer&) {
  Whole->SetPointedAt(false);
}

// Takes the last colonist in the holder's list, or null if nobody stands here. ShowRange uses the
// null to leave the number in the middle.
IColonistBase* LineView::OccupyingColonist() const {
  const auto& colonists = Colonists->Colonists();
  return colonists.empty() ? nullptr : colonists.back().Get();
}

void LineView::SetColonistSelected(bool selected) {
  for (const auto& colonist : Colonists->Colonists()) {
    if (colonist->IsAvailable()) colonist->SetSelected(selected);
  }
}

// Clears the selection of all colonists here, whoever owns them, so a selection has to follow this
// call and not precede it.
void LineView::SetColonistAvailableToSelect(int32_t playerId, bool available) {
  for (const auto& colonist : Colonists->Colonists()) {
    colonist->SetSelected(false);
    colonist->SetAvailableToSelect(available && colonist->OwnerId() == playerId);
  }
}

void LineView::Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  const glm::vec4 color = (kind == ColonistType::SeaColonist ? SeaColor : RoadColor) * tint * Color();
  const float size = isOffered() ? OfferedLineSize : 1;
  // The wide bands come first, so that the narrow line is drawn over them. While the line is
  // offered, all widths grow by a tenth: 22 becomes 24.2, and 9 becomes 9.9.
  if (reach > 0) {
    const glm::vec4 shown = ColorExtender::ModifyAlpha(ReachColor, reach) * tint;
    drawDashes(list, place, WidthInReach * size, shown);
    drawEnds(list, place, shown);
  }
  if (light.a > 0) drawDashes(list, place, WidthInReach * size, light * tint);
  drawDashes(list, place, Width * size, status == LineStatus::NotAvailable ? color * OutOfReach : color);
}

void LineView::drawEnds(engine::DrawList& list, const glm::mat4& place, const glm::vec4& color) const {
  constexpr int Corners = 16;
  // The discs lie two points in from the ends: of 20 points, those with index 2 and 17. On a very
  // short line the bound keeps the index in range, so two points give the ends themselves. At
  // least one point is needed, because the subtraction is unsigned.
  const size_t beside = std::min(PointsBesideEnd, points.size() - 1);
  for (const glm::vec2& end : {points[beside], points[points.size() - 1 - beside]}) {
    std::array<engine::DrawList::Corner, Corners> corners;
    std::array<uint16_t, 3 * (Corners - 2)> indices;
    for (int i = 0; i < Corners; ++i) {
      const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / Corners;
      const glm::vec2 rim = end + EndSize / 2 * glm::vec2(std::cos(angle), std::sin(angle));
      corners[i] = {glm::vec3(place * glm::vec4(rim, 0, 1)), {}, color};
    }
    // A fan of 14 triangles that share corner 0: the first is 0, 1, 2 and the last 0, 14, 15.
    for (uint16_t i = 0; i < Corners - 2; ++i) {
      indices[3 * i] = 0;
      indices[3 * i + 1] = i + 1;
      indices[3 * i + 2] = i + 2;
    }
    list.AddMesh(nullptr, corners, indices);
  }
}

/// Roads are rows of dashes. On sea routes, every second dash is a dot. Lines on which nobody can stand are rows of
/// dots.
void LineView::drawDashes(engine::DrawList& list, const glm::mat4& place, float width, const glm::vec4& color) const {
  // Each pass draws between one pair of points and skips the gap to the next pair. A last point
  // without a partner draws nothing.
  for (size_t i = 0; i + 1 < points.size(); i += 2) {
    const glm::vec2 along = points[i + 1] - points[i];
    // The lower bound keeps the divisions below from dividing by zero if two points coincide.
    const float length = std::max(glm::length(along), 0.001f);
    // The index is even here, so on sea routes 2, 6 and 10 become dots, and 0, 4 and 8 stay
    // dashes.
    const bool isDot = isCrossing || (kind == ColonistType::SeaColonist && i % 4 == 2);
    const glm::vec2 middle = (points[i] + points[i + 1]) * 0.5f;
    // A dot is as long as it is wide: with a width of 9, it reaches 4.5 units to each side of the
    // middle.
    const glm::vec2 ahead = along * (isDot ? width / 2 / length : 0.5f);
    const glm::vec2 across = glm::vec2(-along.y, along.x) * (width / 2 / length);
    const auto corner = [&](const glm::vec2& point) {
      return engine::DrawList::Corner{glm::vec3(place * glm::vec4(point, 0, 1)), {}, color};
    };
    const engine::DrawList::Corner corners[] = {corner(middle - ahead - across), corner(middle - ahead + across),
                                                corner(middle + ahead + across), corner(middle + ahead - across)};
    constexpr uint16_t Indices[] = {0, 1, 2, 0, 2, 3};
    list.AddMesh(nullptr, corners, Indices);
  }
}

bool LineView::IsHitAt(const glm::vec2& local) const {
  constexpr float Reach = 30;
  // The radius is larger than the step between points, so the circles overlap and the gaps between
  // the dashes take the pointer too.
  return std::ranges::any_of(points, [&](const glm::vec2& point) { return glm::distance(point, local) < Reach; });
}

LineView& AddLineView(engine::Node& lower, engine::Node& middle, engine::Node& upper, const LineTag& line) {
  auto& view = look::AddBox(lower, line.GetNode().Name).GetNode().Add<LineView>();
  engine::Node& marker = look::AddBox(middle, line.GetNode().Name, glm::vec2(RangeSize)).GetNode();
  view.Marker = marker;
  engine::Node& sign = look::AddBox(upper, line.GetNode().Name, glm::vec2(RangeSize)).GetNode();
  view.RangeLight = AddPart(sign, "Light", "glow", glm::vec2(RangeSize * RangeLightPart), {0, 0});
  view.RangeLight->SetAlpha(0);
  view.RangeLight->GetNode().SetActive(false);
  auto& range = look::AddPicture(sign, "Range", "button_round");
  range.GetRectangle().SetSizeDelta(glm::vec2(RangeSize));
  range.GetNode().SetActive(false);
  view.Range = range.GetNode();
  auto& text = look::AddText(range.GetNode(), "Steps", "", 34);
  text.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  text.GetRectangle().Stretch();
  view.RangeText = text;
  view.Colonists = AddColonistHolder(marker, "Colonists");
  for (engine::Node* part : {&view.GetNode(), view.Range.Get(), &view.Colonists->GetNode()}) {
    part->Add<PartOfLine>().Whole = view;
  }
  view.Setup(line);
  return view;
}

}  // namespace game
