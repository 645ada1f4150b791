# Colour diamonds leave the board here.
Fish_Trempoline2 layer=8
  + sp2dSprite collection=cell sprite=Fish_Trempoline2
  + StateAnimator animations=packer
