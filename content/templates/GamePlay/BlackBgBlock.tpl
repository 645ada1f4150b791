# Darkens a cell during a lesson.
BlackBgBlock layer=8
  + sp2dSprite collection=cell sprite=BlackBgBlock
