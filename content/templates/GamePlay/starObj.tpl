starObj layer=8
  + BoardSprite sprite=starObj
