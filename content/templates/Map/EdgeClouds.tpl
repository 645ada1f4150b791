# Two clouds, half outside the window. apart: how much higher the right one is.
with apart=200
EdgeClouds size=10,10
  use Interface/Placed name=left-place p=-320,0 l=-490,0
  use Interface/Placed name=right-place p=320,0 l=490,0
  # Below its markers: they have to be in their places first.
  clouds size=10,10
    + SideClouds leftCloud=left leftMarker=../left-place rightCloud=right rightMarker=../right-place
    left size=10,10 pos=0,{0-apart} scale=90
      clouds scale=1.4
        + SpriteView sprite=map-drift-1
        + FloatingDecor
    right size=10,10 pos=0,{apart} scale=90
      clouds scale=1.4
        + SpriteView sprite=map-drift-2
        + FloatingDecor
