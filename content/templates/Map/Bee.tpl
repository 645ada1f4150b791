# A bee with its places around a hive.
Bee
  bee scale=0.7
    + SpriteView sprite=map-bee
    + SoundSource clip=beeBuzz volume=0.25
    + InView
    + MapBee points=../p1,../p2,../p3,../p4
  p1 at=0.9,0.5
  p2 at=0.2,1
  p3 at=-0.9,0.3
  p4 at=-0.2,-0.6
