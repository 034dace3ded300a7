/*
 * Passes usage events, properties and errors to the provider, and collects the log lines and
 * values that accompany feedback. Events go through LogEvent and properties through setProperty;
 * both ask consentedProvider for a receiver and drop the data if there is none. Log lines arrive
 * at handleLog, which reports errors as events and keeps each line in one of two bounded queues.
 * The mutex guards the provider pointer, both queues and the keys. It isn't recursive, so it must
 * not be held while code runs that may log or send an event.
 */
#include "game/services/statistics/AnalyticsHelper_core.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>
#include <ctime>
#include <ranges>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGameData.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

// Errors have a queue of their own, so that many ordinary lines can't push them out.
constexpr size_t KeptLines = 40;
constexpr size_t KeptErrors = 1000;

/// The events about faults of the program. All others tell how it is used.
constexpr std::string_view FaultEvents[] = {"GameplayErrorMessage", "Low_Memory"};

std::string_view toText(bool value) {
  return value ? "True" : "False";
}

// Appends a line and drops the oldest one once the limit is exceeded: with a limit of 40, the 41st
// line removes the first.
void keep(std::deque<std::string>& lines, std::string line, size_t limit) {
  lines.push_back(std::move(line));
  if (lines.size() > limit) lines.pop_front();
}

std::string newestFirst(const std::deque<std::string>& lines) {
  std::string text;
  for (const auto& line : lines | std::views::reverse) text.append(line).append("\n");
  return text;
}

// Read anew for each feedback text instead of being stored among the keys, so that the values
// can't be out of date.
CrashReportKeys settingsOfThisMoment() {
  const auto& prefs = GlobalPrefs_core::Instance();
  const auto text = [](const Setting<bool>& setting) { return std::string(toText(setting.Get())); };
  return {
      {"Language", std::string(NameOf(prefs.Language()))},
      {"Beta", text(prefs.BetaModeEnabled)},
      {"Colorblind Mode", text(prefs.ColorblindModeOn)},
      {"Map Border Scrolling", text(prefs.MapBorderScrolling)},
      {"Push Notifications Allowed", text(prefs.PushNotificationsAllowed)},
      {"Skip Opponents Animations", text(prefs.SkipOppnentsAnimations)},
      {"Force 60FPS", text(prefs.Force60FPS)},
      {"Enable 3D", text(prefs.Enable3DView)},
      {"UI Scaling", fmt::format("{}", prefs.UIScaleModifer.Get())},
      {"Device Model", PlatformVerifier::DeviceModel()},
  };
}

bool has(const AnalyticsParameters& parameters, std::string_view name) {
  return std::ranges::find(parameters, name, &AnalyticsParameters::value_type::first) != parameters.end();
}

}  // namespace

// The first call creates the object and thereby attaches it to the log. Lines logged before that
// are not kept.
AnalyticsHelper_core& AnalyticsHelper_core::Instance() {
  static AnalyticsHelper_core instance;
  return instance;
}

AnalyticsHelper_core::AnalyticsHelper_core() {
  auto& prefs = GlobalPrefs_core::Instance();
  // These subscriptions report changes only. The values present at the start are sent by
  // UpdateProperties.
  settingChanges.push_back(
      prefs.ColorblindModeOn.OnChanged.Subscribe([this](bool on) { setProperty("Colorblind", toText(on)); }));
  settingChanges.push_back(prefs.OnLanguageChanged.Subscribe([this](Language language) {
    setProperty("Language_Platfrom", LanguageManager::GetEnglishLanguageName(language));
  }));

  // Opens the store of the settings first. What it logs while it opens can't be handled here yet, since that needs the
  // settings.
  SaveDataHandler_core::Instance();
  engine::SetLogSink([this](engine::LogLevel level, std::string_view text) { handleLog(level, text); });
  // Errors of the developers' log also arrive at the log sink when they are printed. While printing is off, they are
  // reported here.
  DebugLogger_core::SetErrorReport([this](std::string_view error) {
    // An error that comes this way goes to the provider but not into errorLines, which handleLog
    // alone fills.
    if (!DebugLogger_core::Settings().DebugModeOn) LogGameplayErrorMessage(error);
  });
}

/// Detaches this object from the log, because the program may still log while it ends, for example that the settings
/// cannot be saved.
AnalyticsHelper_core::~AnalyticsHelper_core() {
  engine::SetLogSink(nullptr);
  DebugLogger_core::SetErrorReport(nullptr);
}

void AnalyticsHelper_core::SetProvider(AnalyticsProvider* value) {
  const std::lock_guard lock(mutex);
  provider = value;
}

// Copies the pointer under the lock and releases it before returning, so that the provider is
// called without the mutex. A provider that logs would otherwise block itself in handleLog.
AnalyticsProvider* AnalyticsHelper_core::consentedProvider(bool hasAgreed) const {
  std::unique_lock lock(mutex);
  auto* const receiver = provider;
  lock.unlock();
  return hasAgreed ? receiver : nullptr;
}

void AnalyticsHelper_core::LogEvent(std::string_view eventName, const AnalyticsParameters& parameters) {
  const auto& prefs = GlobalPrefs_core::Instance();
  // Two consents apply: "Low_Memory" needs SendDiagnosticData, whereas "Start_Game" needs
  // SendAnalyticsData. A new event about a fault must be added to FaultEvents, or it follows the
  // consent for usage.
  const bool isFault = std::ranges::find(FaultEvents, eventName) != std::end(FaultEvents);
  auto* receiver = consentedProvider((isFault ? prefs.SendDiagnosticData : prefs.SendAnalyticsData).Get());
  if (receiver) receiver->LogEvent(eventName, parameters);
}

void AnalyticsHelper_core::setProperty(std::string_view name, std::string_view value) {
  auto* receiver = consentedProvider(GlobalPrefs_core::Instance().SendAnalyticsData.Get());
  if (receiver) receiver->SetAnalyticsProperty(name, value);
}

// Properties that were dropped for lack of consent aren't kept for later. After the user agrees,
// this must be called to send the present values.
void AnalyticsHelper_core::UpdateProperties() {
  const auto& prefs = GlobalPrefs_core::Instance();
  setProperty("Colorblind", toText(prefs.ColorblindModeOn.Get()));
  setProperty("Used_Platfrom", PlatformVerifier::SystemName());
  setProperty("Language_Platfrom", LanguageManager::GetEnglishLanguageName(prefs.Language()));
}

void AnalyticsHelper_core::LogSignUp(std::string_view autorizationProvider) {
  LogEvent("EventSignUp", {{"Authorization_Network", std::string(autorizationProvider)}});
}

void AnalyticsHelper_core::LogTutorialStep(int stepNumber) {
  LogEvent("EventTutorialStep", {{"Step", stepNumber}});
}

void AnalyticsHelper_core::LogStartGame(const NewGameData_core& gameData, const AnalyticsParameters& additionalData) {
  AnalyticsParameters parameters = {
      {"Online_Game", std::string(NameOf(gameData.GameNetworkMode))},
      {"Players_Count", static_cast<int64_t>(gameData.PlayersData.size())},
      {"Humans_Count", gameData.GetPlayerTypeCount(PlayerType::Human)},
      {"AIEasy_Count", gameData.GetPlayerTypeCount(PlayerType::AIEasy)},
      {"AIMedium_Count", gameData.GetPlayerTypeCount(PlayerType::AIMedium)},
      {"AIHard_Count", gameData.GetPlayerTypeCount(PlayerType::AIHard)},
  };
  // The values computed above take precedence. An additional "Humans_Count" is left out and logged
  // as an error, and the event is still sent with the other parameters.
  for (const auto& parameter : additionalData) {
    if (has(parameters, parameter.first)) {
      DebugLogger_core::LogError(fmt::format("The start of a game is described twice by {}", parameter.first));
    } else {
      parameters.push_back(parameter);
    }
  }
  LogEvent("Start_Game", parameters);
}

void AnalyticsHelper_core::LogLoadGame(const GameModelBase_core& gameModel) {
  LogEvent("Load_Game", {{"Online_Game", std::string(NameOf(gameModel.GameNetworkMode()))}});
}

void AnalyticsHelper_core::LogMainMenuWindowEnter(std::string_view windowName,
                                                  const AnalyticsParameters& showParameters) {
  if (windowName.empty()) return;
  AnalyticsParameters parameters;
  // Different names can become equal when they are made legal: "Map Size" and "Map-Size" both give
  // "Map_Size". The first one is kept. Names of which no character remains are skipped.
  for (const auto& [name, value] : showParameters) {
    const auto legalName = GetLegalAnalyticsName("", name);
    if (!legalName.empty() && !has(parameters, legalName)) parameters.emplace_back(legalName, value);
  }
  LogEvent(GetLegalAnalyticsName("Enter_", windowName), parameters);
}

void AnalyticsHelper_core::LogOpenCrosspromotionLink(std::string_view gameName) {
  if (!gameName.empty()) LogEvent("Open_Crosspromotion_Link", {{"Game_Name", std::string(gameName)}});
}

void AnalyticsHelper_core::LogUnlockAchievement(std::string_view achievementId) {
  if (achievementId.empty()) return;
  LogEvent("EventUnlockAchievement", {{"ParameterAchievementId", std::string(achievementId)}});
}

void AnalyticsHelper_core::LogGameplayErrorMessage(std::string_view errorKey) {
  if (errorKey.empty()) return;
  // ErrorShort is the text up to the first line break, so that "Bad move\nTurn 3" gives "Bad
  // move". Without a line break, find returns npos and substr takes the whole text.
  const auto firstLine = errorKey.substr(0, errorKey.find('\n'));
  LogEvent("GameplayErrorMessage", {{"ErrorShort", std::string(firstLine)}, {"ErrorType", std::string(errorKey)}});
}

// Spaces and hyphens become underscores, and other characters outside the permitted set vanish,
// including each byte of a non-ASCII letter. "Enter_" and "Main Menu-2!" give "Enter_Main_Menu_2".
// The prefix is copied unchecked, so it must be legal already. With an empty prefix, the result
// can be empty.
std::string AnalyticsHelper_core::GetLegalAnalyticsName(std::string_view namePrefix, std::string_view mainEventName) {
  std::string name(namePrefix);
  for (const char letter : mainEventName) {
    const bool isLetter = (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
    if (isLetter || letter == '_' || (letter >= '0' && letter <= '9')) name += letter;
    if (letter == ' ' || letter == '-') name += '_';
  }
  return name;
}

void AnalyticsHelper_core::handleLog(engine::LogLevel level, std::string_view text) {
  std::tm now{};
  const auto seconds = std::time(nullptr);
  // Log lines can come from several threads. localtime_r writes to the local variable, whereas
  // std::localtime would share one buffer among them.
  localtime_r(&seconds, &now);
  const bool isError = level == engine::LogLevel::Error;
  // Must come before the lock: the report reaches consentedProvider, which locks the same mutex,
  // and the thread would wait for itself.
  if (isError) LogGameplayErrorMessage(text);

  const std::lock_guard lock(mutex);
  if (isError) {
    keep(errorLines, fmt::format("{:%F %T} {}", now, text), KeptErrors);
  } else {
    const auto* kind = level == engine::LogLevel::Warning ? "Warning" : "Log";
    keep(logLines, fmt::format("{:%F %T} {}: {}", now, kind, text), KeptLines);
  }
}

// Replaces a value in place, so the keys keep the order in which they were first added. Keys that
// aren't mentioned keep their values.
void AnalyticsHelper_core::SetCrashlyticsKeys(const CrashReportKeys& newKeys) {
  const std::lock_guard lock(mutex);
  for (const auto& [name, value] : newKeys) {
    const auto found = std::ranges::find(keys, name, &CrashReportKeys::value_type::first);
    if (found == keys.end()) {
      keys.emplace_back(name, value);
    } else {
      found->second = value;
    }
  }
}

// Goes through the saved form of the game, which holds the map, the players and the rules
// together. Each call sets the same names, so the values of a new game replace those of the
// previous one.
void AnalyticsHelper_core::SetStartOrLoadGameKeys(const GameModelBase_core& gameModel) {
  SavedGameData game;
  gameModel.FillSavedGameData(game);
  // A game without stored rules is described by the default values of the rules.
  const auto rules = game.RulesDataContainer.value_or(RulesDataContainer{});
  const auto text = [](auto value) { return std::string(NameOf(value)); };
  SetCrashlyticsKeys({
      {"Map Name", text(game.SaveMap)},
      {"Online_Game", text(gameModel.GameNetworkMode())},
      {"Players_Count", std::to_string(game.PlayersData.size())},
      {"Show Opponents Cards", text(rules.ruleVariantShowOpponentsCards)},
      {"Live Victory Points", text(rules.ruleVariantLiveVictoryPoints)},
      {"Forum Tabelum", text(rules.ruleVariantForumTabelum)},
      {"Salt", text(rules.ruleVariantSaltGood)},
      {"Extra Forum Tiles", text(rules.ruleVariantExtraForumTiles)},
      {"Team Play", text(rules.ruleVariantTeamPlay)},
      {"Venus Deck", text(rules.ruleVariantVenusDeck)},
      {"Fish Market", text(rules.ruleVariantFishMarket)},
      {"AlternativeBankCosts", text(rules.ruleVariantAlternativeBankCosts)},
  });
}

std::string AnalyticsHelper_core::GetInfoForFeedback() const {
  // Collected before locking, because any line logged while the settings are read would need the
  // mutex in handleLog.
  auto all = settingsOfThisMoment();
  std::unique_lock lock(mutex);
  // The stored keys follow the settings without a check for equal names, so a name used in both
  // appears twice.
  all.insert(all.end(), keys.begin(), keys.end());
  lock.unlock();
  std::string info = "Keys: \n";
  for (const auto& [name, value] : all) info += fmt::format("{}: {}\n", name, value);
  return info;
}

// Both queues are read under one lock, so the two parts of the text show the same moment.
std::string AnalyticsHelper_core::GetLogsForFeedback() const {
  const std::lock_guard lock(mutex);
  return "Errors: \n" + newestFirst(errorLines) + "\nOther Logs: \n" + newestFirst(logLines);
}

}  // namespace game
