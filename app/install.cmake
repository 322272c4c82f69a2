# What a player gets: "cmake --install build", or the same as a Debian package from "./run package".

# The program finds its assets beside itself, so they share a folder, and only a link stands among the commands.
set(home lib/gerai)
install(TARGETS gerai DESTINATION ${home})
install(DIRECTORY assets DESTINATION ${home} REGEX "/assets/(art|sound/source)$|\\.md$" EXCLUDE)
install(DIRECTORY ${CMAKE_BINARY_DIR}/art DESTINATION ${home})
file(CREATE_LINK ../${home}/gerai ${CMAKE_BINARY_DIR}/CMakeFiles/gerai-link SYMBOLIC)
install(FILES ${CMAKE_BINARY_DIR}/CMakeFiles/gerai-link DESTINATION bin RENAME gerai)

install(FILES app/gerai.desktop DESTINATION share/applications)
install(FILES ${CMAKE_BINARY_DIR}/art/app-icon.png DESTINATION share/icons/hicolor/256x256/apps RENAME gerai.png)

set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_CONTACT "The developers of Gerai")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "cooking game from a Malaysian food street")
set(CPACK_PACKAGE_DESCRIPTION "Fry, pour and serve at fifteen stalls before your guests lose patience.")
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)  # it needs the libraries that the program names
include(CPack)
# Each installation writes this list. If root made it, nobody else could install, package or test any more.
file(REMOVE ${CMAKE_BINARY_DIR}/install_manifest.txt)
file(TOUCH ${CMAKE_BINARY_DIR}/install_manifest.txt)
