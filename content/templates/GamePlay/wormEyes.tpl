# The eyes of a standing worm look out beside the sweet that lies on its head.
wormEyes layer=8
  + FrameAnimation animations=worm clip=Look autoPlay
  repeat i=-1,1
    eye{i} at={i*0.28},0.28 scale=1.2
      + SpriteView sprite=eye sortingOrder=1
      pupil
        + SpriteView sprite=eye-pupil sortingOrder=2
