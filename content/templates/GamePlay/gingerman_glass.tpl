gingerman_glass layer=8
  + sp2dSprite sprite=gingerman_glass
