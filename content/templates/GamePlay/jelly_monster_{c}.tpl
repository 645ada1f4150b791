# Walks down the board.
jelly_monster_{c} layer=8
  parent
    + sp2dSprite sprite=jelly_monster_{c}
