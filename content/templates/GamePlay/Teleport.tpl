# Candy bags leave the board here.
Teleport layer=8
  + BoardSprite collection=cell sprite=Teleport sortingOrder=-9
  mask
  twister_collect inactive at=0,0.1,-0.01
    + ParticleView effect="bag gone"
