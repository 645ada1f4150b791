# A sweet. Its count and its glitter are added when it enters the board.
Candy_{c} tag=0 layer=8
  + BoardSprite sprite=Candy_{c}
  + FrameAnimation animations=candy
