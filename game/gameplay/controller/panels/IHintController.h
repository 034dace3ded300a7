#pragma once

#include <optional>
#include <string>

namespace game {

/// The bar that tells the player what to do. Texts are localised already. The tutorial has its own, and keeps it away.
class IHintController {
public:
  struct StandIn;
  virtual ~IHintController() = default;

  /// The key is that of the place in the rulebook; it may be empty.
  virtual void Setup(const std::string& message, const std::string& helpKey) = 0;
  virtual std::string GetHintText() const = 0;
  virtual void Show() = 0;
  /// In seconds, or after the bar's own delay.
  virtual void ShowDelayed(std::optional<double> delay = {}) = 0;
  virtual void ShowOrPulse() = 0;
  virtual void ShowWarning(const std::string& message) = 0;
  /// Keeps the text.
  virtual void Hide() = 0;
  /// Forgets the text.
  virtual void Close() = 0;
};

struct IHintController::StandIn : IHintController {
  void Setup(const std::string&, const std::string&) override {}
  std::string GetHintText() const override { return {}; }
  void Show() override {}
  void ShowDelayed(std::optional<double>) override {}
  void ShowOrPulse() override {}
  void ShowWarning(const std::string&) override {}
  void Hide() override {}
  void Close() override {}
};

}  // namespace game
