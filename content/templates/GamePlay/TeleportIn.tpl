TeleportIn layer=8
  + sp2dSprite collection=cell sprite=TeleportIn
  mask
