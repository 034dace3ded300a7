/*
 * Checks how an event behaves when its handlers subscribe, leave or clear it during a call, and
 * which answer a call gives.
 */
#include <gmock/gmock.h>

#include <optional>
#include <string>

#include "engine/events/Event.h"

using namespace engine;

TEST(Event, HandlersMayComeAndLeaveDuringACall) {
  std::string calls;
  // An optional, so that the event can be destroyed below while subscriptions to it still exist.
  std::optional<Event<void()>> event(std::in_place);
  Subscription second;
  Subscription late;
  const auto first = event->Subscribe([&] {
    calls += 'a';
    second = {};
    // Holds in the first call only. The new handler waits for the next call: the first gives ac,
    // the second adds acd.
    if (calls == "a") late = event->Subscribe([&] { calls += 'd'; });
  });
  second = event->Subscribe([&] { calls += 'b'; });
  const auto third = event->Subscribe([&] { calls += 'c'; });
  (*event)();
  EXPECT_EQ(calls, "ac");
  (*event)();
  EXPECT_EQ(calls, "acacd");
  event.reset();
}

TEST(Event, AnswersWhatTheLastHandlerAnswers) {
  const Event<int(int)> unheard;
  EXPECT_EQ(unheard(5), 0);

  Event<int(int)> event;
  auto twice = event.Subscribe([](int value) { return value * 2; });
  {
    const auto thrice = event.Subscribe([](int value) { return value * 3; });
    // The handlers give 10 and 15; the later one decides.
    EXPECT_EQ(event(5), 15);
  }
  EXPECT_EQ(event(5), 10);
  twice = {};
  EXPECT_FALSE(event.HasListeners());
}

TEST(Event, MayBeClearedDuringACall) {
  std::string calls;
  Event<void()> event;
  const auto first = event.Subscribe([&] {
    calls += 'a';
    event.Clear();
  });
  const auto second = event.Subscribe([&] { calls += 'b'; });
  event();
  EXPECT_EQ(calls, "a");
  EXPECT_FALSE(event.HasListeners());
}
