#pragma once

namespace engine {

/// Whether a line may end between these two letters.
bool MayBreakBetween(char32_t before, char32_t after);
bool IsSpace(char32_t code);

}  // namespace engine
