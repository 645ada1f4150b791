# The disc behind the number of an extra-moves candy.
extraMove layer=8 scale=0.45
  + sp2dSprite sprite=extraMove
