Stick layer=8
  + BoardSprite collection=cell sprite=stick
