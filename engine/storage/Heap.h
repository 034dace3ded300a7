#pragma once

namespace engine {

/// Gives back to the system what the program no longer needs: large pieces at once, and all threads share two heaps
/// instead of keeping one each. For the beginning of a program.
void SpareMemory();

}  // namespace engine
