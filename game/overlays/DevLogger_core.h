#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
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
  engine::Ref<engine::DropDown> Developers;
  engine::Ref<engine::ScrollView> Scroll;
  engine::Ref<engine::Label> Lines;

  void SetState(DevLoggerViewState state);

protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

private:
  void showLines();

  DebugLoggerSettings settingsBefore;
  double nextLook = 0;
};

}  // namespace game
