#pragma once

#include <functional>

#include "engine/interface/Button.h"
#include "game/gameplay/controller/windows/ITradingPostWindow.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// A window that tells the player what he gets for colonists that have reached trading posts.
class TradingPostWindow : public ITradingPostWindow {
public:
  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon> MainContent;
  engine::Ref<TextWithIcon> Points;
  engine::Ref<TextWithIcon> Frankincense;
  engine::Ref<engine::Button> Confirm;

  void Setup(const std::vector<TradingPostType>& posts, std::function<void()> confirmed) override;

private:
  engine::Subscription confirmation;
};

void AddTradingPostWindow(engine::Node& screen);

}  // namespace game
