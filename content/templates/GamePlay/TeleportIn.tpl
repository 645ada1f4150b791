TeleportIn layer=8
  + sp2dSprite collection=cell sprite=TeleportIn
  mask
  lamp at=0,0,-0.001
    + sp2dSprite collection=cell sprite=TeleportLamp
