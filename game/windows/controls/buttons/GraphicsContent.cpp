/*
 * Tints the graphics of a control together, from a list that Gather fills once. Later calls work
 * on that list without searching the nodes again.
 */
#include "game/windows/controls/buttons/GraphicsContent.h"

#include <algorithm>

#include "engine/interface/Label.h"
#include "engine/interface/Toggle.h"

namespace game {

namespace {

/// The least alpha of texts, so that they stay readable on disabled controls.
constexpr float LeastTextAlpha = 0.85f;

}  // namespace

void GraphicsContent::Gather(const engine::Node& node, const std::vector<engine::Ref<engine::Graphic>>& excluded) {
  graphics.clear();
  const auto* toggle = node.Find<engine::Toggle>();
  // Stays null without a toggle, and then excludes nothing.
  const engine::Graphic* checkMark = toggle ? toggle->CheckMark() : nullptr;
  for (auto* graphic : node.FindAllBelow<engine::Graphic>()) {
    const bool isExcluded = graphic == checkMark || std::ranges::find(excluded, graphic) != excluded.end();
    if (!isExcluded) graphics.emplace_back(graphic);
  }
}

engine::Graphic* GraphicsContent::FirstEnabled() const {
  const auto found =
      std::ranges::find_if(graphics, [](const auto& graphic) { return graphic && graphic->IsEnabled(); });
  return found == graphics.end() ? nullptr : found->Get();
}

void GraphicsContent::Tint(const glm::vec4& color, double seconds) const {
  for (const auto& graphic : graphics) {
    // The list can outlast a graphic in it, so each reference is checked before use.
    if (!graphic) continue;
    const bool isText = dynamic_cast<const engine::Label*>(graphic.Get());
    // With an alpha of 0.5, a picture gets 0.5 but a text 0.85; the colour is the same for both.
    graphic->FadeTint({glm::vec3(color), isText ? std::max(color.a, LeastTextAlpha) : color.a}, seconds);
  }
}

glm::vec4 ContentColor(const engine::ControlColors& colors, engine::ControlState state) {
  // Selected starts from white, so with a multiplier of 1 the tint changes nothing.
  return (state == engine::ControlState::Selected ? glm::vec4(1) : colors.Of(state)) * colors.Multiplier;
}

}  // namespace game
