# A piece of a worm over two cells, lying; its pictures follow each other from the head on.
worm4 layer=8
  + BoardSprite sortingOrder=-6 ownSprites=worm_1,worm_3 sprite=worm_1
  + FrameAnimation animations=worm clip=Lying autoPlay
