# The star that was just won, while a tournament for stars runs. It brings its own size.
star-active-2 layer=9
  figure scale=130
    + SpriteView sprite=star size=1,1
