# The two wider shapes come in two more flavours.
with shape=2..3 rare=3..4
cone{shape}_{rare} layer=8
  + sp2dSprite collection=big sprite=cone{shape}_{rare}
  ConeObjective inactive
    + sp2dSprite collection=big sprite=cone{shape}_{rare}
