# A frog on its spring. It stands a little above its cell.
Frog_Spring layer=8
  + s_frogAnimation
  body at=0,-0.2
    + sp2dSprite sprite=Frog_Spring
