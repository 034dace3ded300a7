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
  /// Where the server tells of the maker's other games. Empty where it doesn't.
  std::string PromotionsAddress;

  /// Leads to the page whose address is written behind this one.
  std::string RedirectPage;
  // What the maker has besides the home page, each perhaps empty.
  std::string CommunityPage;
  std::string AccountPage;
  std::string ChatPage;
  std::string VideosPage;
  std::string PrivacyPolicyPage;

  bool TakesFeedback() const { return !FeedbackAddress.empty(); }

  static WebServerSettings Load();
};

}  // namespace game
