gingerman_glass-mid layer=8
  + sp2dSprite sprite=gingerman_glass
