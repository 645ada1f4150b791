# A piece of a worm over three cells, lying; its pictures follow each other from the head on.
worm3 layer=8
  + BoardSprite sortingOrder=-6 ownSprites=worm_1,worm_2,worm_3 sprite=worm_1
  + FrameAnimation animations=worm clip=Lying autoPlay
