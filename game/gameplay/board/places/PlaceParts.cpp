/*
 * Holds the small building blocks that places share: pictures that let the pointer through,
 * engraved names, the order of owners, and two scale animations. The animations start on a node
 * and run on by themselves, and each ends at a fixed scale.
 */
#include "game/gameplay/board/places/PlaceParts.h"

#include <algorithm>

#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/windows/look/Controls.h"

namespace game {

engine::PictureView& AddPart(engine::Node& parent, std::string name, std::string_view picture, const glm::vec2& size,
                             const glm::vec2& at) {
  auto& part = look::AddPicture(parent, std::move(name), picture);
  part.SetTakesHits(false);
  part.GetRectangle().SetSizeDelta(size);
  part.GetRectangle().SetAnchoredPosition(at);
  return part;
}

// Reversing puts the player with whom the list starts at the end: 2, 0, 1 becomes 1, 0, 2.
std::vector<int32_t> OwnersInRow(const GameplayHelper& helper) {
  auto owners = helper.GetPlayersOrderListStartingBy(helper.GetLastLocalAndHumanOrReplayRequester());
  std::ranges::reverse(owners);
  return owners;
}

void Engrave(engine::Label& label) {
  label.SetColor(look::Ink);
  label.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.Wraps = false;
    style.OutlineWidth = 3;
    style.OutlineColor = look::Parchment;
  });
}

// Takes one second to grow and one to shrink. `size` has to be the node's scale at rest, because
// the node keeps it afterwards.
void Pulse(engine::Node& part, float size) {
  constexpr engine::Pace Half{.Duration = 1};
  auto pulse = engine::Sequence(part);
  pulse.Append(engine::Move(engine::LocalScale(part), glm::vec3(1.08f * size), Half));
  pulse.Append(engine::Move(engine::LocalScale(part), glm::vec3(size), Half));
}

// Shrinks from 1.65 to 0.8 and then grows to 1, so the node dips below its final size. It ends at
// 1 whatever its scale was before.
void Settle(engine::Node& part, double delay) {
  constexpr double Step = 0.75;
  auto settling = engine::Sequence(part);
  settling.AppendPause(delay);
  settling.Append(engine::MoveFrom(engine::LocalScale(part), glm::vec3(1.65f), glm::vec3(0.8f), {.Duration = Step}));
  settling.Append(engine::Move(engine::LocalScale(part), glm::vec3(1), {.Duration = Step}));
}

engine::Label& AddName(engine::Node& parent, std::string_view name, float size, const glm::vec2& at) {
  auto& label = look::AddText(parent, "Name", "", size);
  label.SetPlainText(name);
  Engrave(label);
  label.GetRectangle().SetSizeDelta({300, 40});
  label.GetRectangle().SetAnchoredPosition(at);
  return label;
}

}  // namespace game
