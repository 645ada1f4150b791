# The upper left corner of the frame; the others are mirrored.
BorderAngle layer=8
  + BoardSprite collection=cell sprite=border-angle sortingOrder=-11
