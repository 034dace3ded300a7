#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"

namespace game {

/// Keeps the label beside it to one line: what does not fit ends in "…".
class TextWrapper_Core : public engine::Component {
public:
  enum class WrappingMode : int32_t { OFF, WIDTH_WRAPP };

  WrappingMode CurrentMode() const { return wrappingMode; }
  void SetMode(WrappingMode newWrappingMode);
  /// A key is shown in the user's language by the Localize beside it.
  void SetText(std::string_view newText, bool isLocalizationKey);

protected:
  void OnCreated() override { SetMode(wrappingMode); }

private:
  WrappingMode wrappingMode = WrappingMode::WIDTH_WRAPP;
};

}  // namespace game
