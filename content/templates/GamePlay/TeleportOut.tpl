TeleportOut layer=8
  + BoardSprite collection=cell sprite=TeleportOut sortingOrder=-9
  mask
  lamp at=0,0,-0.001
    + BoardSprite collection=cell sprite=TeleportLamp sortingOrder=-9
