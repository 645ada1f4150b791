# One side of the white frame around the board.
BorderLine layer=8
  + BoardSprite collection=cell sprite=border-line sortingOrder=-11
