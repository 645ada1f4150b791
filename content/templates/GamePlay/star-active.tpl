# The star that was just won, one unit large: the board shows it large, the bar small.
star-active layer=9
  + SpriteView sprite=star size=1,1
