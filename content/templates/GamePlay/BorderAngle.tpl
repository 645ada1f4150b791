# The upper left corner of the frame; the others are mirrored.
BorderAngle layer=8
  + sp2dSprite collection=cell sprite=border-angle sortingOrder=-11
