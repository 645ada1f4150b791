# The part of a colour rocket that flies away.
color_rocket_top_{c} layer=8
  + SpriteView sprite=RocketFromBox{c}
  flame inactive at=0,-0.4,0.01
    + ParticleView effect="rocket trail"
  trail inactive at=0,-0.4,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.4 color={c.light} endColor={c.mid}00
