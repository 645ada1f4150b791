# A rocket on its way to a cell. It disappears there; its trail dies away.
RocketFromBox{c} layer=9
  img scale=0.8
    + BoardSprite sprite=RocketFromBox{c}
  trail at=0,-0.25,0.01
    + TrailView sprite=fx_trail life=0.3 startWidth=0.3 color={c.light} endColor={c.mid}00 glow
    + ParticleView effect="rocket trail"
