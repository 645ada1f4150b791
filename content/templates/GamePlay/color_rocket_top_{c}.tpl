# A colour rocket, ready to be lit.
color_rocket_top_{c} layer=8
  rocket
    + SpriteView sprite=RocketFromBox{c}
  "color rocket_ignition" inactive at=0,-0.4,0.01
    + ParticleView effect="rocket trail"
  "color rocket_trail" inactive at=0,-0.4,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.4 color={c.light} endColor={c.mid}00
