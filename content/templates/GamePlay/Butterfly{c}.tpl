# A butterfly under glass.
Butterfly{c} layer=8
  butterfly
    + BoardSprite sprite=Butterfly{c}
    + FrameAnimation animations=butterfly clip=Flutter autoPlay
  glass at=0,0,-0.01
    + BoardSprite sprite=glassObject color=#ffffff90
    matal_glass_shine inactive at=0,0,-0.01
      + ParticleView effect=sparkel
