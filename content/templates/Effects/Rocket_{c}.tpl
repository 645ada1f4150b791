# Flies away from its cell, nose up. Its trail is cleared before each start.
Rocket_{c} layer=9
  + BoardSprite sprite=RocketFromBox{c}
  root at=0,-0.3,0.01
    + TrailView sprite=fx_trail life=0.35 startWidth=0.34 color={c.light} endColor={c.mid}00 glow
    + ParticleView effect="rocket trail"
