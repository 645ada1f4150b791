# A pen that paints a line of sweets when its count is done, then loads again. Its tip points along the line; the badge stays upright.
Squeezzer_{c} layer=8
  + StateAnimator animations=rocketBox
  Candy
    + BoardSprite sprite=Squeezzer_{c}
    Color_Par inactive at=0,0.3,-0.05
      + ParticleView effect="Sweet Squeezes_{c}"
  Badge at=0,0,-0.02
    sign scale=0.35
      + BoardSprite sprite=sign{c}
    count at=0.22,-0.22,-0.01
      + TextView text=3 fontSize=0.3 outlineWidth=0.18 outlineColor=#3b2415
