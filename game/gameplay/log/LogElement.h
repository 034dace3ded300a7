#pragma once

#include "game/gameplay/log/history/LogRow.h"
#include "game/gameplay/panels/player/PlayerSummaryView.h"

namespace game {

class ReadableGame;

/// An entry of the log, with lines about everything that one player has done in a turn. A click on a line raises
/// OnLinkClicked.
class LogElement : public engine::Element {
public:
  PlayerNameView Player;

  engine::Event<void(const LogRow& row)> OnLinkClicked;

  void Initialize(const ReadableGame& model, int32_t playerId, const std::vector<LogRow>& rows);
};

LogElement& AddLogElement(engine::Node& container);

}  // namespace game
