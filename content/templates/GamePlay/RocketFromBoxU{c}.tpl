# A small rocket that carries a power.
RocketFromBoxU{c} layer=9
  img
    + sp2dSprite sprite=RocketFromBox{c}
  trail at=0,-0.3,0.01
    + TrailView sprite=fx_trail life=0.45 startWidth=0.42 color={c.light} endColor={c.mid}00 glow
    + ParticleView effect="rocket trail"
