# Paints a line of sweets when its count is done, then loads again.
Squeezzer_{c} layer=8
  + StateAnimator animations=rocketBox
  Candy
    + sp2dSprite sprite=Squeezzer_{c}
    Color_Par inactive at=0,0.3,-0.05
      + ParticleView effect="Sweet Squeezes_{c}"
  Badge at=0,-0.13,-0.02
    count
      + TextView text=3 fontSize=0.3 outlineWidth=0.14 outlineColor={c.deep}
