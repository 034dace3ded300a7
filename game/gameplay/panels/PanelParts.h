#pragma once

#include <string>
#include <string_view>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"

/// Parts of the panels around the board.
namespace game::panels {

constexpr float IconSize = 34;

/// Adds a picture that fills its parent except for a margin.
engine::PictureView& AddLayer(engine::Node& parent, std::string name, std::string_view picture, float margin = 0);
/// Adds the glow around a panel, which shows that it's the player's turn.
engine::PictureView& AddGlow(engine::Node& panel);
/// Adds an icon with a number beside it. Returns the label of the number.
engine::Label& AddCounter(engine::Node& row, std::string name, std::string_view icon, float size = IconSize);

/// Adds a row that is as wide as its contents, and is scaled down if it doesn't fit into its parent.
engine::Node& AddShrinkingLine(engine::Node& column, std::string name, float height, float spacing);

/// Adds a tooltip to a part of a panel. It doesn't appear while it has no text.
TextTooltipTrigger& AddTooltip(engine::Node& part, std::string localizationKey = {});
/// Lets a gamepad select everything that has a tooltip in this part of a panel.
void LeadToTooltips(engine::Node& part);

/// Shows a picture. If `picture` is null, hides the view.
void ShowPicture(engine::PictureView& view, const engine::Picture* picture);

}  // namespace game::panels
