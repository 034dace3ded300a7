#pragma once

#include <string>

namespace game {

/// Where the maker's web server is, from assets/configuration/WebServer.json. Empty, with a line in the log, without
/// it.
struct WebServerSettings {
  std::string Address;
  std::string HomePage;
  /// The game's name on the server.
  std::string GameName;
  /// The last part of the path under which the server gives out saves that came with reports.
  std::string FeedbackSaveMethod;
  /// The whole address under which newer texts lie.
  std::string LocalizationFile;
  /// Where the server takes feedback and logs. Empty where nothing can be sent.
  std::string FeedbackAddress;

  static WebServerSettings Load();
};

}  // namespace game
