cloudLayer layer=8
  + sp2dSprite collection=cell sprite=cloud1
