# Jam that spreads; the code shows one of the two patterns.
Cloude_Spread layer=8
  repeat i=1..2
    pattern_{i} inactive
      + BoardSprite collection=cell sprite=pattern_{i}
