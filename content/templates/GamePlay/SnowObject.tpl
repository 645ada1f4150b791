# Snow of the boss over a cell. Its picture tells where its edges are; the cracks come with each layer that thaws.
SnowObject layer=8
  + sp2dSprite collection=cell sprite=snow
  crack inactive at=0,0,-0.01
    + sp2dSprite collection=cell sprite=crack
