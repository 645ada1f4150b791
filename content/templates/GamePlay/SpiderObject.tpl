SpiderObject layer=8
  body
    + sp2dSprite sprite=SpiderObject
