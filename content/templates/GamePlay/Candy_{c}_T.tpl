# The sweet of the themed colour during a special episode.
Candy_{c}_T tag=0 layer=8
  + BoardSprite sprite=Candy_{c}_T
  + FrameAnimation animations=candy
