#pragma once

#include <string_view>

#include "engine/interface/Button.h"

namespace game {

/// A developer's log on the screen, for devices that have no console.
class DebuggerTest : public engine::Component {
public:
  /// The button that shows and hides the panel.
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::Node> Content;
  engine::Ref<engine::Node> DebugLogsContent;
  /// Builds a line of the log, which must contain a label.
  engine::Builder BuildDebugLog;

  /// The panel that was created last; null if there is none.
  static DebuggerTest* Instance();
  /// Appends a line. Does nothing if there is no panel.
  static void AddLog(std::string_view text);

protected:
  void OnCreated() override;
};

}  // namespace game
