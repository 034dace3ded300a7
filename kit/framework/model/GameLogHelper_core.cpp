/*
 * Turns timeline elements into readable text and sends it to the debug log. Both log functions
 * collect one text first and log it as a single message.
 */
#include "kit/framework/model/GameLogHelper_core.h"

#include "game/foundation/DebugLogger_core.h"

namespace game {

namespace {

// Used by both log functions; callers of GetTimelineElementDescription choose their own depth.
constexpr int Depth = 5;

}  // namespace

void GameLogHelper_core::LogExpected(bool ignoreLists) const {
  std::string text = "Expected:";
  for (const auto& element : gameModel.Timeline->ExpectedActions) {
    const auto& ead = *element->EAD;
    text += fmt::format("\n{}{} PlayerID: {}", ead.Class().Name, Describe(ead, ignoreLists, Depth), ead.OwnerPlayerId);
  }
  DebugLogger_core::Log(text);
}

void GameLogHelper_core::LogLastDone(int32_t howMany, bool includeResults, bool ignoreLists) const {
  const auto& done = gameModel.Timeline->DoneActions;
  std::string text = "Done actions: \n";
  // With 10 done actions, a `howMany` of 3 starts at index 7. A `howMany` of 12 would give -2,
  // which is raised to 0, so all are logged, as for negative values.
  for (int32_t i = howMany < 0 ? 0 : std::max(0, done.Count() - howMany); i < done.Count(); ++i) {
    text += GetTimelineElementDescription(*done[i], includeResults, ignoreLists, Depth) + '\n';
  }
  DebugLogger_core::Log(text);
}

std::string GameLogHelper_core::GetTimelineElementDescription(const TimelineElement_core& timelineElement,
                                                              bool includeResults, bool ignoreLists,
                                                              int maxReccusionValue) const {
  std::string text;
  const auto add = [&](std::string_view before, const ModelRecord& record) {
    text += fmt::format("{}{}{}", before, record.Class().Name, Describe(record, ignoreLists, maxReccusionValue));
  };
  // An element that nobody has answered yet has no PAD, so its text ends after the expected part
  // unless it has results.
  if (timelineElement.EAD) add("Expected: ", *timelineElement.EAD);
  if (timelineElement.PAD) add("\nPerformed: ", *timelineElement.PAD);
  if (includeResults) {
    for (const auto& result : timelineElement.Results) add("\n - ", *result);
  }
  return text;
}

}  // namespace game
