# A piece of a worm over two cells, standing; its pictures follow each other from the head on.
worm2 layer=8
  + BoardSprite sortingOrder=-6 ownSprites=worm_1v,worm_3v sprite=worm_1v
  + FrameAnimation animations=worm clip=Standing autoPlay
