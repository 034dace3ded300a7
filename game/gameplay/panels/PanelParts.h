#pragma once

#include <string>
#include <string_view>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"

/// What the panels around the board are built from.
namespace game::panels {

constexpr float IconSize = 34;

engine::PictureView& AddIcon(engine::Node& row, std::string name, std::string_view picture, float size = IconSize);
/// Fills its parent, but for a margin.
engine::PictureView& AddLayer(engine::Node& parent, std::string name, std::string_view picture, float margin = 0);
/// Light on the edge of a panel: its player is on turn.
engine::PictureView& AddGlow(engine::Node& panel);
/// A picture and a number. The answer is the number.
engine::Label& AddCounter(engine::Node& row, std::string name, std::string_view icon, float size = IconSize);

/// Explains that part of a panel to who points at it. It tells nothing until it has a text.
TextTooltipTrigger& AddTooltip(engine::Node& part, std::string localizationKey = {});
/// A gamepad comes to what there is to explain, from that part downwards.
void LeadToTooltips(engine::Node& part);

/// Hidden where there is no picture.
void ShowPicture(engine::PictureView& view, const engine::Picture* picture);

}  // namespace game::panels
