#pragma once

namespace engine {

/// Lets all threads take their memory from the same two heaps. Otherwise each one keeps what it no longer needs. For
/// the beginning of a program.
void ShareHeaps();

}  // namespace engine
