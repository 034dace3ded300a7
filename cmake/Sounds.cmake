if(NOT TARGET PkgConfig::vorbis)
  return()
endif()

set(recording tools/sounds/Loudness.cpp tools/sounds/Recording.cpp tools/sounds/Vorbis.cpp)
program(make-sounds SOURCES tools/sounds/Effects.cpp tools/sounds/Instruments.cpp tools/sounds/Main.cpp ${recording}
        USES engine/storage PkgConfig::vorbis)
target_compile_options(make-sounds PRIVATE -O2 -fno-sanitize=all)  # every first build waits for it
add_custom_command(OUTPUT sounds.made DEPENDS make-sounds VERBATIM
                   COMMAND make-sounds ${PROJECT_SOURCE_DIR}/assets/sounds
                   COMMAND ${CMAKE_COMMAND} -E touch sounds.made)
add_custom_target(sounds ALL DEPENDS sounds.made)
# The finished music stands in assets/sounds, since few have the instruments.
program(record-music SOURCES tools/sounds/music/Harmony.cpp tools/sounds/music/Main.cpp
        tools/sounds/music/Orchestra.cpp tools/sounds/music/Performance.cpp tools/sounds/music/Pieces.cpp ${recording}
        USES engine/storage PkgConfig::fluidsynth PkgConfig::vorbis)
