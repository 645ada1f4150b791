# The frame of a cell in a positive area.
positive_area layer=8
  + BoardSprite collection=cell sprite=positive_area sortingOrder=-9
