#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"

namespace game {

/// Keeps the label on the same node to one line. With WIDTH_WRAPP, a text that is too long is cut off with "…".
class TextWrapper_Core : public engine::Component {
public:
  enum class WrappingMode : int32_t { OFF, WIDTH_WRAPP };

  WrappingMode CurrentMode() const { return wrappingMode; }
  void SetMode(WrappingMode newWrappingMode);
  /// Shows a text, or the translation of a localization key by the Localize on the same node.
  void SetText(std::string_view newText, bool isLocalizationKey);

protected:
  void OnCreated() override { SetMode(wrappingMode); }

private:
  WrappingMode wrappingMode = WrappingMode::WIDTH_WRAPP;
};

}  // namespace game
