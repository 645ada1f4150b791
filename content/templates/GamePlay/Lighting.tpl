# Lies where the candies of a moving lane come from; its lights count down.
Lighting layer=8
  + BoardSprite collection=cell sprite=Lighting sortingOrder=-9
  repeat i=1..4
    light{i} at={i*0.15-0.375},0,-0.01 scale=0.9
      + BoardSprite collection=cell sprite=light-disable sortingOrder=-9
