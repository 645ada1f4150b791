# A rocket that brings a special with it.
RocketFromBoxU{c} layer=9
  img
    + BoardSprite sprite=RocketFromBox{c}
  trail at=0,-0.3,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.4 color=#ffffff endColor={c.light}00 glow
    + ParticleView effect="rocket trail"
