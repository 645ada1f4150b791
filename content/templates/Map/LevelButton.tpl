# A level on the road. The road gives it its number and the player's stars when the map is shown.
LevelButton size=100,104
  + ImageView sprite=map_locked
  + Button click=OnLevelButtonPressed
  txt-level center size=72,48 pos=0,12
    + TextView fontSize=38 minFontSize=18 color=#ffffff outlineWidth=0.12
