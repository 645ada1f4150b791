cloudLayer layer=8
  + BoardSprite collection=cell sprite=cloud1
