# What a cell showed before a worm's tube was laid over it.
glassObject layer=8
  + BoardSprite collection=cell sprite=StrongJelly sortingOrder=-7 color=#ffffff4d
