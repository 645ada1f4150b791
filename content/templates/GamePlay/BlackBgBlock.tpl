# Darkens a cell during a lesson.
BlackBgBlock layer=8
  + BoardSprite collection=cell sprite=BlackBgBlock
