#pragma once

#include <cstdint>

namespace game {

enum class TestingDeveloper : int32_t {
  NoTests,
  Developer1,
  Developer2,
  Developer3,
  Developer4,
  Developer5,
  Developer6,
  Developer7,
  Developer8,
  Developer9,
  Developer10,
  Developer11,
  Developer12,
  Developer13,
  Developer14,
  Developer15,
  Developer16,
  Developer17,
  Developer18,
};

enum class DeviceType : int32_t { Unknown, Handheld, Console, Desktop };
enum class WaitForKeyInAITuns : int32_t { NONE, FOR_EACH_MOVE, FOR_EACH_TURN };
enum class DisableAutoScroll : int32_t { NONE, TRUE, FALSE };
/// Whose moves are shown without animations. Bit flags: 1 for AI and remote players, 2 for the local player.
enum class DisableAnimations : int32_t {
  NONE,
  DISABLE_AI_ANIMATIONS,
  DISABLE_PLAYER_ANIMATIONS,
  DISABLE_ALL_ANIMATIONS,
};
enum class TestAIParameters : int32_t { NONE, TRUE, FALSE };
enum class HighContrast : int32_t { NONE, TRUE, FALSE };

/// Switches for developers while they test something. The committed values are those of the players' program.
struct TestSettings_core {
  static constexpr game::TestingDeveloper TestingDeveloper = game::TestingDeveloper::NoTests;
  static constexpr WaitForKeyInAITuns WaitForAI = WaitForKeyInAITuns::NONE;
  static constexpr DeviceType ForceDeviceType = DeviceType::Unknown;
  static constexpr game::DisableAutoScroll DisableAutoScroll = game::DisableAutoScroll::NONE;
  static constexpr game::DisableAnimations DisableAnimations = game::DisableAnimations::NONE;
  static constexpr TestAIParameters AITestParameters = TestAIParameters::NONE;
  static constexpr game::HighContrast HighContrast = game::HighContrast::NONE;
};

}  // namespace game
