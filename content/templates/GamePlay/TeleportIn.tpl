TeleportIn layer=8
  + sp2dSprite collection=cell sprite=TeleportIn sortingOrder=-9
  mask
  lamp at=0,0,-0.001
    + sp2dSprite collection=cell sprite=TeleportLamp sortingOrder=-9
