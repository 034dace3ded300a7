#pragma once

#include "engine/interface/Element.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/log/LogElement.h"

namespace engine {
class ScrollView;
}

namespace game {

/// The panel with the log: every finished turn of the game, sorted by rounds. It isn't updated while it is hidden;
/// missing turns are added when it opens.
class LogsPanelController : public engine::Element, public IVisibleView {
public:
  engine::Ref<engine::ScrollView> ScrollRect;
  engine::Ref<engine::Node> LogsContainer;

  void Refresh() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void begin(const ReadableGame& model, int32_t firstTurn);
  void addFirstTiles(const ReadableGame& model);
  void addTurn(const ReadableGame& model, std::vector<Entity> actions);
  void addRound(int32_t round);
  void addLogElement(const ReadableGame& model, Entity actor, const std::vector<LogRow>& rows);
  void onLinkClicked(const LogRow& row);
  bool isAtEnd() const;
  engine::Routine scrollToEnd();

  /// The number of turns that are in the log, counted from the beginning of the game. Turns for which there was nothing
  /// to write are included.
  int32_t shownTurns = 0;
};

/// Builds the log in a page of the left panel.
void AddLogsPanel(engine::Node& page);

}  // namespace game
