#pragma once

#include <optional>
#include <string>

namespace game {

/// The bar that tells the player what to do. Texts are localised already. The tutorial has its own, and keeps it away.
class IHintController {
public:
  virtual ~IHintController() = default;

  /// The key is that of the place in the rulebook; it may be empty.
  virtual void Setup(const std::string& /*message*/, const std::string& /*helpKey*/) {}
  virtual std::string GetHintText() const { return {}; }
  virtual void Show() {}
  /// In seconds, or after the bar's own delay.
  virtual void ShowDelayed(std::optional<double> /*delay*/ = {}) {}
  virtual void ShowOrPulse() {}
  virtual void ShowWarning(const std::string& /*message*/) {}
  /// Keeps the text.
  virtual void Hide() {}
  /// Forgets the text.
  virtual void Close() {}
};

}  // namespace game
