#pragma once

#include <string_view>

#include "engine/interface/Button.h"

namespace game {

/// A developer's log on the screen, for devices that have no console.
class DebuggerTest : public engine::Component {
public:
  /// Shows the panel and hides it.
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::Node> Content;
  engine::Ref<engine::Node> DebugLogsContent;
  /// Makes a line, with a label in it.
  engine::Builder BuildDebugLog;

  /// None before the first one.
  static DebuggerTest* Instance();
  /// As the last line. Nobody hears of it where there is no such panel.
  static void AddLog(std::string_view text);

protected:
  void OnCreated() override;
};

}  // namespace game
