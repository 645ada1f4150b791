# The good bug.
Positive_bug layer=8
  "angel egg break" inactive at=0,0,-0.1
    + ParticleView effect="Positive-candy"
  parent
    + sp2dSprite sprite=Angle
    bug_glow_red inactive at=0,0,-0.01
      + sp2dSprite sprite=Angle color=#ff5a5a99
