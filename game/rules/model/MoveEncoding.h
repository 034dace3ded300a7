#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "game/rules/model/ActionInfo.h"

namespace game {

/// Why a move from outside was refused.
struct MoveError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The bytes in which a move travels between devices.
std::string EncodeMove(const MoveInfo& move);

/// The move in these bytes. It holds nothing but answers that players may give; anything else is a MoveError.
MoveInfo DecodeMove(std::string_view bytes);

}  // namespace game
