# The same while a tournament for stars runs. Its size is its own.
star-active-2 layer=9
  figure scale=130
    + SpriteView sprite=star size=1,1 color=#ffd0ff
