Stick layer=8
  + sp2dSprite collection=cell sprite=stick
