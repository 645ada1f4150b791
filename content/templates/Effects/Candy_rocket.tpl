# The rocket that flies at the boss.
Candy_rocket layer=9
  + BoardSprite sprite=RocketFromBox6
  trail at=0,-0.3,0.01
    + TrailView sprite=fx_trail life=0.35 startWidth=0.34 color=#ffb0a0 endColor=#ff5a1c00 glow
    + ParticleView effect="rocket trail"
