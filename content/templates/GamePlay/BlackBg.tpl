# Darkens the board while a special plays: the tiles, not what stands on them.
BlackBg layer=8 scale=40
  + BoardSprite collection=cell sprite=BlackBg sortingOrder=-5
