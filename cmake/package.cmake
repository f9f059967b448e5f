# What players get. `cmake --install build --prefix FOLDER` lays it out to start anywhere, cpack makes a package of it.

set(settings ${CMAKE_SOURCE_DIR}/data/settings.json)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${settings})
execute_process(COMMAND /usr/bin/python3 -m json.tool ${settings} OUTPUT_VARIABLE text ERROR_VARIABLE fault)
if(fault)
  message(FATAL_ERROR "data/settings.json: ${fault}")
endif()
file(READ ${CMAKE_SOURCE_DIR}/src/shell/ShellConfig.h known)
string(JSON count LENGTH "${text}")
math(EXPR last "${count} - 1")
foreach(i RANGE ${last})
  string(JSON name MEMBER "${text}" ${i})
  if(NOT known MATCHES "visit\\(\"${name}\"")
    message(FATAL_ERROR "data/settings.json: the game knows no \"${name}\"")
  endif()
endforeach()
string(JSON CPACK_PACKAGE_VERSION GET "${text}" version)
if(NOT CPACK_PACKAGE_VERSION MATCHES "^[0-9](\\.[0-9])*$")
  message(FATAL_ERROR "data/settings.json: players' versions are compared letter by letter, so after 1.0.9 comes 1.1.0")
endif()

# The program finds the rest beside it: the kit by its run path, the game and its assets by its own place.
set(home lib/yanling)
set_target_properties(launcher qarn PROPERTIES BUILD_WITH_INSTALL_RPATH ON INSTALL_RPATH "$ORIGIN")
install(TARGETS launcher qarn kit RUNTIME DESTINATION ${home} LIBRARY DESTINATION ${home} NAMELINK_SKIP)
install(DIRECTORY ${CMAKE_BINARY_DIR}/assets DESTINATION ${home})
install(FILES ${settings} DESTINATION ${home})  # for who makes an update from it: tools/publish.py

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
file(CREATE_LINK ../${home}/launcher ${CMAKE_BINARY_DIR}/bin/yanling SYMBOLIC)
install(FILES ${CMAKE_BINARY_DIR}/bin/yanling DESTINATION bin)
file(CONFIGURE OUTPUT yanling.desktop CONTENT
     "[Desktop Entry]\nType=Application\nName=雁岭星戈\nCategories=Game;\nExec=yanling\nIcon=yanling\n")
install(FILES ${CMAKE_CURRENT_BINARY_DIR}/yanling.desktop DESTINATION share/applications)
install(FILES ${CMAKE_BINARY_DIR}/assets/launcher/icon.png DESTINATION share/icons/hicolor/256x256/apps RENAME yanling.png)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_CONTACT 雁岭星戈)
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "Strategy role-playing game of the Three Kingdoms")
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_DEPENDS "libegl1, ca-certificates")   # opened by name, not linked
set(CPACK_DEBIAN_PACKAGE_RECOMMENDS "gnome-keyring, xdg-utils")  # to remember who plays, and to show a web page
set(CMAKE_SKIP_INSTALL_ALL_DEPENDENCY ON)  # the tests are not needed
include(CPack)
