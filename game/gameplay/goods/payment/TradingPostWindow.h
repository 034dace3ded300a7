#pragma once

#include <functional>

#include "engine/interface/Button.h"
#include "game/gameplay/controller/windows/ITradingPostWindow.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

/// Tells what colonists are worth who have reached trading posts.
class TradingPostWindow : public ITradingPostWindow {
public:
  // Its parts.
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
