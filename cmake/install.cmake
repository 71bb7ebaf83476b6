# The game as it leaves this folder, once the targets korvadia, art and lang are built. The program finds its files in
# ../share/korvadia.
install(CODE [[  # all can open these folders, whatever the umask
  set(to "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}")
  execute_process(COMMAND sh -c "umask 022 && mkdir -p \"$@\"" -
    "${to}/bin" "${to}/share/applications" "${to}/share/icons/hicolor/256x256/apps")]])
install(TARGETS korvadia DESTINATION bin)
# An older version's atlases have other names, and the game would read both. Beside them may lie the player's own files.
install(CODE [[file(REMOVE_RECURSE "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}/share/korvadia/image")]])
install(DIRECTORY build/assets/ DESTINATION share/korvadia PATTERN download EXCLUDE PATTERN stamps EXCLUDE)
install(FILES cmake/korvadia.desktop DESTINATION share/applications)
install(FILES build/assets/logo/AppIcon.png DESTINATION share/icons/hicolor/256x256/apps RENAME korvadia.png)
