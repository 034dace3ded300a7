#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/ScrollView.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

enum class DevLoggerViewState { Hidden, SingleButton, DisplayingLogs };

/// Shows the developers' log over the running program: the lines of one developer, or all. While this component exists,
/// the log keeps all lines in memory.
class DevLogger_core : public engine::Component {
public:
  /// The button that opens or closes the view of the log.
  engine::Ref<engine::Button> MainButton;
  engine::Ref<engine::Label> MainCaption;
  engine::Ref<engine::Node> View;
  /// The buttons that choose a developer, in the order of TestingDeveloper.
  std::vector<engine::Ref<engine::Button>> Developers;
  engine::Ref<engine::Label> Title;
  engine::Ref<engine::ScrollView> Scroll;
  engine::Ref<engine::Label> Lines;

  void SetState(DevLoggerViewState state);

protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

private:
  void select(TestingDeveloper developer);
  void showLines();

  TestingDeveloper selectedDeveloper = TestingDeveloper::NoTests;
  DebugLoggerSettings settingsBefore;
  double nextLook = 0;
};

}  // namespace game
