# The mark at the corner of an extra-moves candy.
extraMove layer=8 scale=0.7
  + BoardSprite sprite=extraMove
