# How many ghosts a match has collected.
ghost_candy_collection layer=9
  + s_destroyObject delay=1.6
  img-ghost
    + SpriteView sprite=ghost size=0.8,0.8
  txt-score at=0.1,-0.2,-0.01
    + TextView text="+1" fontSize=0.5 outlineWidth=0.16 outlineColor=#5b1050
