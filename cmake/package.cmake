# What players get. `cmake --install build --prefix FOLDER` lays it out to start anywhere, cpack makes a package of it.

set(settings ${CMAKE_SOURCE_DIR}/data/settings.json)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${settings})
file(READ ${settings} text)
string(JSON CPACK_PACKAGE_VERSION ERROR_VARIABLE ignored GET "${text}" version)  # `proofread` tells what is wrong there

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
