TeleportOut layer=8
  + sp2dSprite collection=cell sprite=TeleportOut
  mask
