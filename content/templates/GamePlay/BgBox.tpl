# The tile behind a cell.
BgBox layer=8
  + sp2dSprite collection=cell sprite=bgBox1 sortingOrder=-10
