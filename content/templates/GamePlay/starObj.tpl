starObj layer=8
  + sp2dSprite sprite=starObj
