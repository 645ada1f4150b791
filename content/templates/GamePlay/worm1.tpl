# A piece of a worm over three cells, standing; its pictures follow each other from the head on.
worm1 layer=8
  + BoardSprite sortingOrder=-6 ownSprites=worm_1v,worm_2v,worm_3v sprite=worm_1v
  + FrameAnimation animations=worm clip=Standing autoPlay
