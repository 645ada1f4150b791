# A stack of layers over a sweet. One of its pictures is shown: the first has all six layers, the last has one.
with n=one,two,three,four,five,six
{n}Layer layer=8
  BalloonTop1 inactive
    + sp2dSprite collection=cell sprite=sixLayer
  BalloonTop2 inactive
    + sp2dSprite collection=cell sprite=fiveLayer
  BalloonTop3 inactive
    + sp2dSprite collection=cell sprite=fourLayer
  BalloonTop4 inactive
    + sp2dSprite collection=cell sprite=threeLayer
  BalloonTop5 inactive
    + sp2dSprite collection=cell sprite=twoLayer
  BalloonTop6 inactive
    + sp2dSprite collection=cell sprite=oneLayer
