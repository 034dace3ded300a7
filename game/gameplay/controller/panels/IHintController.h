#pragma once

#include <optional>
#include <string>

namespace game {

/// The hint bar, which tells the player what to do. Its texts are already translated. It stays hidden in the tutorial,
/// which shows texts of its own.
class IHintController {
public:
  struct StandIn;
  virtual ~IHintController() = default;

  /// Sets the text, and hides a warning about the previous one. `helpKey` is the text key of the title of a rulebook
  /// page that explains more; empty for none.
  virtual void Setup(const std::string& message, const std::string& helpKey) = 0;
  virtual std::string GetHintText() const = 0;
  virtual void Show() = 0;
  /// Shows the bar after a delay in seconds. Without a value, the bar uses its default delay.
  virtual void ShowDelayed(std::optional<double> delay = {}) = 0;
  virtual void ShowOrPulse() = 0;  ///< Shows the bar. If it is visible already, draws attention to it.
  virtual void ShowWarning(const std::string& message) = 0;  ///< Shown below the text, if the bar is visible.
  virtual void HideWarning() = 0;
  /// Shows for some seconds why a button does nothing, in the place of the hint. Setup and EndExplanation end it.
  virtual void Explain(const std::string& message, const std::string& helpKey) = 0;
  /// Brings the hint back that an explanation has replaced.
  virtual void EndExplanation() = 0;
  /// Hides the bar and keeps its text.
  virtual void Hide() = 0;
  /// Hides the bar and clears its text.
  virtual void Close() = 0;
};

struct IHintController::StandIn : IHintController {
  void Setup(const std::string&, const std::string&) override {}
  std::string GetHintText() const override { return {}; }
  void Show() override {}
  void ShowDelayed(std::optional<double>) override {}
  void ShowOrPulse() override {}
  void ShowWarning(const std::string&) override {}
  void HideWarning() override {}
  void Explain(const std::string&, const std::string&) override {}
  void EndExplanation() override {}
  void Hide() override {}
  void Close() override {}
};

}  // namespace game
