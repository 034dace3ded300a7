#pragma once

namespace engine {

/// Makes malloc keep less memory: large blocks are returned to the system at once, and all threads share two arenas.
/// Call it at the start of a program.
void SpareMemory();

}  // namespace engine
