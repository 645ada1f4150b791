# Carries the picture of whatever flies over the board: its user sets the sprite.
Candy_1 layer=9
  + sp2dSprite sprite=Candy_1
