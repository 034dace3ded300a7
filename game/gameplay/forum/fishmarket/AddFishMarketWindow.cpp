#include "engine/interface/SameTextSize.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/forum/fishmarket/FishMarketWatch.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

void AddFishMarketWindow(engine::Node& screen) {
  GameWindow frame(screen, "FishMarket", {}, {1700, 820});
  // The market fills the whole window, and is drawn below the window's buttons.
  engine::Node& content = *frame.Content;
  engine::Rectangle::Of(content).Stretch({12, 12, 12, 12});
  content.SetIndex(frame.Title->GetNode().Index());
  frame.Title->GetNode().SetActive(false);
  // Signs don't share a text size, so that a single good can be shown large.
  content.Find<engine::SameTextSize>()->SwitchOn(false);
  // Arrow keys lead from stall to stall, and skip the window's buttons.
  for (auto* button : frame.View.GetNode().FindAllBelow<SelectableComponent>(engine::Search::All)) {
    button->IgnoreOnAutomaticTransitions = true;
  }

  auto& window = frame.View.GetNode().Add<FishMarketWindow>();
  window.Content = content;
  frame.View.GetNode().Add<FishMarketWatch>().Window = window;
  window.ViewSpecificRuleLocalizationKey = "LKey_Fishmarket Category";
}

}  // namespace game
