# How many ghost candies were collected at once.
ghost_candy_collection layer=9
  img-ghost
    + BoardSprite sprite=ghost
  txt-score at=0.4,-0.25,-0.01
    + TextView text=+3 fontSize=0.4 outlineWidth=0.14 outlineColor=#5a2c00
    + FadingGhostCount
