#pragma once

#include "engine/interface/Toggle.h"
#include "game/gameplay/scoring/points/ScoreLine.h"
#include "game/localization/TextWithIcon_Core.h"

namespace engine {
class PictureView;
}

namespace game {

class ReadableGame;
class TextTooltipTrigger;

/// One source of the player's points: their number, and the factors that lead to it. A click unfolds the rule below.
/// The tooltip tells what is counted.
class ScoreElement : public engine::Element {
public:
  engine::Ref<engine::PictureView> Background, Icon;
  engine::Ref<engine::Label> Name, Total;
  engine::Ref<TextWithIcon_Core> Factors, Description;
  engine::Ref<engine::Toggle> Toggle;
  engine::Ref<TextTooltipTrigger> Tooltip;

  void Show(const ReadableGame& model, const ScoreLine& line);

protected:
  void OnCreated() override;

private:
  void scrollToDescription();

  ScoreLine shown;
};

/// Adds an element. Of all elements in a group, only one at a time shows its rule.
ScoreElement& AddScoreElement(engine::Node& lines, engine::ToggleGroup& group);

}  // namespace game
