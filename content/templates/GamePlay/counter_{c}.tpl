# A counter goes down with every move. It stands on the foot of its cell.
counter_{c} layer=8
  + StateAnimator animations=counter
  + counter_objectAnimation currentAnim=.
  body at=0,0.3
    + sp2dSprite sprite=counter_{c}
    lids at=0,0,-0.001
      + SpriteView
