#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// The result of an operation of the general game model. Ok is the only success. Not to be confused with ActionStatus
/// in game/rules, which has other numbers.
class ActionStatus_core {
public:
  static constexpr std::string_view InGameClassName = "Dozez.Logic.ActionStatus";
  static const ActionStatus_core Unknown, UnknownError, Ok, ActionNotExpected, TurnOwnerPlayerDoNotExist,
      NoCurrentActionOnTimeline, NoActionToUndoFotThisPlayer, NoResponsibleSystem, ActionCannotBeUndo,
      ActionCannotBeSkipped, NotAllConditionWereFullfilled, ActionCancelled, InvalidPlayerID, InvalidEnumValue,
      PlayerIsAlreadyOfType, NoAutomaticAction, NullValue, ExpectedIsNull;

  constexpr ActionStatus_core() = default;
  constexpr explicit ActionStatus_core(int32_t statusCode) : statusCode(statusCode) {}

  std::string ToString() const { return std::to_string(statusCode); }
  friend constexpr bool operator==(ActionStatus_core, ActionStatus_core) = default;

private:
  int32_t statusCode = 0;
};

inline constexpr ActionStatus_core ActionStatus_core::Unknown{0};
inline constexpr ActionStatus_core ActionStatus_core::UnknownError{1};
inline constexpr ActionStatus_core ActionStatus_core::Ok{2};
inline constexpr ActionStatus_core ActionStatus_core::ActionNotExpected{3};
inline constexpr ActionStatus_core ActionStatus_core::TurnOwnerPlayerDoNotExist{4};
inline constexpr ActionStatus_core ActionStatus_core::NoCurrentActionOnTimeline{5};
inline constexpr ActionStatus_core ActionStatus_core::NoActionToUndoFotThisPlayer{6};
inline constexpr ActionStatus_core ActionStatus_core::NoResponsibleSystem{7};
inline constexpr ActionStatus_core ActionStatus_core::ActionCannotBeUndo{8};
inline constexpr ActionStatus_core ActionStatus_core::ActionCannotBeSkipped{9};
inline constexpr ActionStatus_core ActionStatus_core::NotAllConditionWereFullfilled{10};
inline constexpr ActionStatus_core ActionStatus_core::ActionCancelled{11};
inline constexpr ActionStatus_core ActionStatus_core::InvalidPlayerID{12};
/// InvalidEnumValue and PlayerIsAlreadyOfType share a number, on which other programs rely.
inline constexpr ActionStatus_core ActionStatus_core::InvalidEnumValue{13};
inline constexpr ActionStatus_core ActionStatus_core::PlayerIsAlreadyOfType{13};
inline constexpr ActionStatus_core ActionStatus_core::NoAutomaticAction{14};
inline constexpr ActionStatus_core ActionStatus_core::NullValue{15};
inline constexpr ActionStatus_core ActionStatus_core::ExpectedIsNull{16};

}  // namespace game
