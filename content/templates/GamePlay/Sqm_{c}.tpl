# A rocket square.
Sqm_{c} layer=8
  + sp2dSprite sprite=Candy_{c}_SqM
