# Snow of the boss over a cell. Its picture tells where its edges are; the cracks come with each layer that thaws.
SnowObject layer=8
  + BoardSprite collection=cell sprite=snow
  crack inactive at=0,0,-0.01
    + BoardSprite collection=cell sprite=crack
