# A small rocket on its way to a cell, nose up.
RocketFromBox{c} layer=9
  img scale=0.8
    + sp2dSprite sprite=RocketFromBox{c}
  trail at=0,-0.3,0.01
    + TrailView sprite=fx_trail life=0.35 startWidth=0.3 color={c.light} endColor={c.mid}00 glow
    + ParticleView effect="rocket trail"
