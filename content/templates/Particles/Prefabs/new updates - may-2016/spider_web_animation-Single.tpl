# A web is spun over a cell; then the cell shows its own.
spider_web_animation-Single layer=8
  + DestroyAfterDelay Delay=1.2
  web
    + SpriteView sprite=1_box
    + FrameAnimation animations=web clip=Spin autoPlay
