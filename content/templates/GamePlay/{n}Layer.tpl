# A stack of layers over a sweet. One of its pictures is shown: the first has all six layers, the last has one.
with n=one,two,three,four,five,six
{n}Layer layer=8
  BalloonTop1 inactive
    + BoardSprite collection=cell sprite=sixLayer
  BalloonTop2 inactive
    + BoardSprite collection=cell sprite=fiveLayer
  BalloonTop3 inactive
    + BoardSprite collection=cell sprite=fourLayer
  BalloonTop4 inactive
    + BoardSprite collection=cell sprite=threeLayer
  BalloonTop5 inactive
    + BoardSprite collection=cell sprite=twoLayer
  BalloonTop6 inactive
    + BoardSprite collection=cell sprite=oneLayer
