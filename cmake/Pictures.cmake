if(NOT TARGET engine_graphics)
  return()
endif()

# The vector files of assets/pictures and the boards become atlases beside the programs, drawn again when one changes.
# Every build waits for them, and the libraries that draw keep memory until the program ends.
set(quickly -O2 -fno-sanitize=all)
file(GLOB painters CONFIGURE_DEPENDS game/cartography/*.cpp)
add_library(painters STATIC
  tools/pictures/Drawing.cpp tools/pictures/Harbour.cpp tools/pictures/Maps.cpp tools/pictures/PaintedMap.cpp
  engine/graphics/Image.cpp engine/graphics/Jpeg.cpp engine/storage/Assets.cpp
  engine/storage/Disk.cpp engine/storage/Log.cpp game/catalogue/boards/BoardCurve.cpp game/foundation/EnumNames.cpp
  game/rules/maps/BoardFile.cpp ${painters})
target_include_directories(painters PUBLIC ${PROJECT_SOURCE_DIR})
target_link_libraries(painters PUBLIC fmt::fmt glm::glm nlohmann_json::nlohmann_json PkgConfig::png PkgConfig::rsvg
                                      PkgConfig::turbojpeg Threads::Threads)
target_compile_options(painters PRIVATE ${quickly})
set_target_properties(painters PROPERTIES UNITY_BUILD_MODE GROUP)  # only files of one folder are compiled at once
add_executable(pack-pictures tools/pictures/PackPictures.cpp)
add_executable(draw-sheet tools/pictures/DrawSheet.cpp)
foreach(program pack-pictures draw-sheet)
  target_link_libraries(${program} PRIVATE painters)
  target_compile_options(${program} PRIVATE ${quickly})
  target_link_options(${program} PRIVATE -fno-sanitize=all)
endforeach()

set(atlases ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/atlases)
file(GLOB_RECURSE drawings CONFIGURE_DEPENDS assets/pictures/*.svg assets/boards/*.json assets/landscapes/*)
add_custom_command(
  OUTPUT ${atlases}/1x/pictures.json ${atlases}/2x/pictures.json ${atlases}/close/pictures.json
  COMMAND pack-pictures ${PROJECT_SOURCE_DIR}/assets/pictures ${atlases}
  DEPENDS pack-pictures ${drawings}
  VERBATIM)
add_custom_target(pictures DEPENDS ${atlases}/1x/pictures.json ${atlases}/2x/pictures.json)
add_dependencies(engine_graphics pictures)
