# A rocket square that fires one rocket only.
SqmR_{c} layer=8
  + BoardSprite sprite=RocketFromBox{c}
