# Flies up the board.
jelly_monster_fly_{c} layer=8
  body-blue
    + sp2dSprite sprite=jelly_monster_fly_{c}
