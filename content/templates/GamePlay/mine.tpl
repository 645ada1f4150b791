# A mine of gems under stones. Each hit clears some away; L-1 to L-3 are what the stages above them uncover.
mine layer=8
  Box
    L-1 inactive
    L-11 inactive
      + BoardSprite sprite=L-1
    L-2
    L-21 inactive
      + BoardSprite sprite=L-2
    L-3
    L-31 inactive
      + BoardSprite sprite=L-3
    L-4 inactive
      + BoardSprite sprite=L-4
    L-5
      + BoardSprite sprite=L-5
