# A counter goes down with every move. It stands on the foot of its cell.
counter_{c} layer=8
  + StateAnimator animations=counter
  + CounterBlink animator=.
  body at=0,0.3
    + BoardSprite sprite=counter_{c}
    lids at=0,0,-0.001
      + SpriteView
