# What flies over a land. Every other land is mirrored.
with land=1 balloon=pink side=-125
LandSky size=10,10
  balloon at=-205,2260 scale=126.6
    img-ballonBack scale=0.8
      + SpriteView sprite=map-balloon-{balloon}
      + FloatingDecor
  butterfly at=-170,3060 scale=126.6
    wings scale=0.9
      + SpriteView sprite=map-butterfly-yellow
      + MapButterfly pathPoints=0,0,0|0.7,0.5,0|1.3,0.1,0|0.8,-0.6,0|-0.3,-0.4,0|0,0,0
  butterfly-2 at=130,900 scale=126.6
    wings scale=0.8
      + SpriteView sprite=map-butterfly-pink
      + MapButterfly pathPoints=0,0,0|-0.6,0.6,0|-1.2,0.2,0|-0.9,-0.5,0|0.2,-0.5,0|0,0,0
  # Where no landmark stands.
  use Map/EdgeClouds name=clouds-1 apart={0-side*1.5} pos=0,1025
  use Map/EdgeClouds name=clouds-2 apart={side*1.6} pos=0,2245
  use Map/EdgeClouds name=clouds-3 apart={0-side*1.6} pos=0,3495
