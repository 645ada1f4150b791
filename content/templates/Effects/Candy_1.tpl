# Carries the picture of whatever flies over the board: its user sets the sprite.
Candy_1 layer=9
  + BoardSprite sprite=Candy_1
