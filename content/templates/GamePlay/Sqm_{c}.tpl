# A rocket square.
Sqm_{c} layer=8
  + BoardSprite sprite=Candy_{c}_SqM
