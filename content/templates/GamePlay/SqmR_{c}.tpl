# A rocket square that fires one rocket only.
SqmR_{c} layer=8
  + sp2dSprite sprite=RocketFromBox{c}
