# One side of the white frame around the board.
BorderLine layer=8
  + sp2dSprite collection=cell sprite=border-line sortingOrder=-11
