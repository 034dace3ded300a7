#include "game/gameplay/scoring/ending/LaurelView.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// Colours of the places 1, 2, 3, and of all others.
constexpr glm::vec4 LaurelColors[] = {
    ColorExtender::FromBytes(255, 203, 74),
    ColorExtender::FromBytes(214, 219, 226),
    ColorExtender::FromBytes(214, 136, 82),
    ColorExtender::FromBytes(158, 190, 88),
};
constexpr double LaurelGrowTime = 0.9;
constexpr float FoldedAngle = 1.1f;
constexpr double SwayTime = 3;
constexpr float SwayAngle = 0.07f;
/// The height at which the branches meet, as a part of the wreath's height.
constexpr float Joint = 0.22f;
// The ribbon that ties the branches, as parts of the wreath's size.
constexpr glm::vec2 RibbonSize{0.34f, 0.24f};
constexpr float RibbonRise = 0.01f;

}  // namespace

void LaurelView::SetPlace(int32_t place) {
  const auto color = LaurelColors[std::min(static_cast<size_t>(place), std::size(LaurelColors)) - 1];
  Left->SetColor(color);
  Right->SetColor(color);
}

void LaurelView::Grow(double delay) {
  const engine::Pace pace{.Duration = LaurelGrowTime, .Delay = delay, .Curve = engine::Ease::OutBack};
  for (const auto& [branch, side] : {std::pair(Left, 1.0f), std::pair(Right, -1.0f)}) {
    engine::Node& node = branch->GetNode();
    const glm::quat folded = glm::angleAxis(-side * FoldedAngle, glm::vec3(0, 0, 1));
    node.GetTransform().SetLocalScale(glm::vec3(0));
    engine::MoveFrom(engine::LocalScale(node), glm::vec3(0), {side, 1, 1}, pace);
    engine::MoveFrom(engine::LocalRotation(node), folded, glm::quat(1, 0, 0, 0), pace);
  }
}

void LaurelView::Sway(double delay, float phase) {
  const auto turn = [this, phase](float part) {
    const float angle = SwayAngle * std::sin((part + phase) * glm::two_pi<float>());
    Left->GetTransform().SetLocalRotation(glm::angleAxis(angle, glm::vec3(0, 0, 1)));
    Right->GetTransform().SetLocalRotation(glm::angleAxis(-angle, glm::vec3(0, 0, 1)));
  };
  engine::Run(*this, turn, {.Duration = SwayTime, .Delay = delay, .Curve = engine::Ease::Linear}).Repeat();
}

LaurelView& AddLaurel(engine::Node& parent, float size) {
  engine::Node& node = look::AddBox(parent, "Laurel", glm::vec2(size)).GetNode();
  auto& laurel = node.Add<LaurelView>();
  const auto addBranch = [&](const char* name) -> engine::PictureView& {
    auto& branch = look::AddPicture(node, name, "laurel_half");
    branch.SetTakesHits(false);
    branch.GetRectangle().SetAnchors({0.5f, 0}, {0.5f, 0});
    branch.GetRectangle().SetPivot({1, Joint});
    branch.GetRectangle().SetSizeDelta({size / 2, size});
    branch.GetRectangle().SetAnchoredPosition({0, size * Joint});
    return branch;
  };
  laurel.Left = addBranch("Left");
  laurel.Right = addBranch("Right");
  laurel.Right->GetTransform().SetLocalScale({-1, 1, 1});
  auto& ribbon = look::AddPicture(node, "Ribbon", "laurel_ribbon");
  ribbon.SetTakesHits(false);
  ribbon.GetRectangle().SetAnchors({0.5f, 0}, {0.5f, 0});
  ribbon.GetRectangle().SetPivot({0.5f, 0});
  ribbon.GetRectangle().SetSizeDelta(RibbonSize * size);
  ribbon.GetRectangle().SetAnchoredPosition({0, size * RibbonRise});
  return laurel;
}

}  // namespace game
