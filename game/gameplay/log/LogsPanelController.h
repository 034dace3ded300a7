#pragma once

#include "engine/interface/Element.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/log/LogElement.h"

namespace engine {
class ScrollView;
}

namespace game {

/// The history of the game: every finished turn, round by round. It grows while it is seen, and catches up when it is
/// opened.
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

  /// Counted over the whole game. Also those that had nothing to tell.
  int32_t shownTurns = 0;
};

/// Fills a page of the panel on the left.
void AddLogsPanel(engine::Node& page);

}  // namespace game
