# What a cell showed before a worm's tube was laid over it.
glassObject layer=8 scale=1.13
  + sp2dSprite collection=cell sprite=StrongJelly sortingOrder=-4 color=#ffffff4d
