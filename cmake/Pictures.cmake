# The vector files of assets/pictures and the boards become atlases beside the programs, drawn again when one changes.
set(painters tools/pictures/Drawing.cpp tools/pictures/Maps.cpp game/foundation/EnumNames.cpp)
add_executable(pack-pictures tools/pictures/PackPictures.cpp engine/graphics/Image.cpp ${painters})
add_executable(draw-sheet tools/pictures/DrawSheet.cpp ${painters})
foreach(program pack-pictures draw-sheet)
  target_include_directories(${program} PRIVATE ${PROJECT_SOURCE_DIR})
  target_link_libraries(${program} PRIVATE fmt::fmt glm::glm nlohmann_json::nlohmann_json PkgConfig::png PkgConfig::rsvg
                                           Threads::Threads)
  # Every build waits for them, and the libraries that draw keep memory until the program ends.
  target_compile_options(${program} PRIVATE -O2 -fno-sanitize=all)
  target_link_options(${program} PRIVATE -fno-sanitize=all)
endforeach()

set(atlases ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/atlases)
file(GLOB_RECURSE drawings CONFIGURE_DEPENDS assets/pictures/*.svg assets/boards/*.json)
add_custom_command(
  OUTPUT ${atlases}/1x/pictures.json ${atlases}/2x/pictures.json
  COMMAND pack-pictures ${PROJECT_SOURCE_DIR}/assets/pictures ${PROJECT_SOURCE_DIR}/assets/boards ${atlases}
  DEPENDS pack-pictures ${drawings}
  VERBATIM)
add_custom_target(pictures DEPENDS ${atlases}/1x/pictures.json ${atlases}/2x/pictures.json)
add_dependencies(engine_graphics pictures)
