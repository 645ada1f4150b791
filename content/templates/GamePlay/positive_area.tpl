# The frame of a cell in a positive area, and the stars on it.
positive_area layer=8
  + BoardSprite collection=cell sprite=positive_area sortingOrder=-9
  glitter at=0,0,-0.001
    + BoardSprite collection=cell sprite=positive_area_glitter sortingOrder=-9
