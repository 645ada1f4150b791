# The look of a wrapper. Whoever makes it chooses the picture.
3x3-Bomb layer=8
  Power
    + BoardSprite sprite=Candy_1_Wrapper
