# A butterfly under glass.
Butterfly{c} layer=8
  butterfly
    + sp2dSprite sprite=Butterfly{c}
    + FrameAnimation animations=butterfly clip=Flutter autoPlay
  glass at=0,0,-0.01
    + sp2dSprite sprite=glassObject color=#ffffff90
    matal_glass_shine inactive at=0,0,-0.01
      + ParticleView effect=sparkel
