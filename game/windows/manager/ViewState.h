#pragma once

#include <cstdint>

namespace game {

enum class ViewState : int32_t { CLOSED, OPENED, MINIMISED };

struct IAnimatable {
  virtual ~IAnimatable() = default;
  virtual bool IsAnimating() const = 0;
};

}  // namespace game
