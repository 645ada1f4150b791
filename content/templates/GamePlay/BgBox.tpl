# The tile behind a cell.
BgBox layer=8
  + BoardSprite collection=cell sprite=bgBox1 sortingOrder=-10
