# Colour diamonds leave the board here.
Fish_Trempoline2 layer=8
  + BoardSprite collection=cell sprite=Fish_Trempoline2 sortingOrder=-9
  + StateAnimator animations=packer
