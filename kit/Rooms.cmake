# These rooms use those of engine/ and game/, which never use them.
# Each file is compiled alone: some open the names of one layer of online play, and others those of the other layer.
set(CMAKE_UNITY_BUILD OFF)
room(kit/framework USES engine/world game/foundation)
room(kit/ai USES game/gameplay/ai)
room(kit/controls USES game/gameplay/goods)
room(kit/chapters USES kit/framework kit/controls)
room(kit/online/records USES game/online/protocol)
room(kit/online/server USES game/online/server kit/online/records
     TESTS_USE game/online/client game/online/host)
room(kit/online/systems USES engine/scene kit/framework kit/online/records game/online/client game/online/roomgame
     TESTS_USE kit/online/server room_screen)
test_players(playing_user SOURCES tests/kit/online/systems/PlayingUser.cpp
             USES room_screen kit/online/server kit/online/systems)
room(kit/online/desk USES game/online/desk kit/online/systems game/services
     TESTS_USE kit/online/server)
room(kit/online/copies USES kit/online/systems
     TESTS_USE game/online/service playing_device playing_user)
room(kit/online/stage USES game/gameplay/controller kit/online/systems
     TESTS_USE playing_user)
room(kit/online/rehearsal USES game/online/host game/online/menus kit/online/desk kit/online/server)
room(kit/views USES game/views kit/controls kit/online/rehearsal
     TESTS_WITH tools/views/WithKit.cpp)

program(kit-server SOURCES kit/ServerMain.cpp USES game/online/host kit/online/server)
program(kit-views SOURCES tools/views/Main.cpp tools/views/WithKit.cpp tools/hands/Hands.cpp tools/hands/Places.cpp
        USES kit/views)
program(room-tester SOURCES tools/room-tester/Main.cpp tools/room-tester/RoomTester_core.cpp
        tools/room-tester/RoomTesterPlayfabPhoton.cpp tools/room-tester/RoomTesterScene.cpp
        tools/room-tester/RoomsTester_core.cpp tools/hands/Hands.cpp tools/hands/Places.cpp
        USES game/scene game/program kit/online/copies kit/online/stage NEEDS sounds)
