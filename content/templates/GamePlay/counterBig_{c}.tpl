# The big counter, which leaves stones on three cells.
counterBig_{c} layer=8
  + StateAnimator animations=counter
  + CounterBlink animator=.
  body at=0,0.3
    + BoardSprite sprite=counterBig_{c}
    lids at=0,0,-0.001
      + SpriteView
