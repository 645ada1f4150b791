# What both banners of a won level show. The tweens "0" bring it in, those of "1" take it away. Their delay
# of 1.9 is also WinPraise.BannerRest.
WinBanner layer=9 center size=640,400
  + GroupAlpha
  rays center size=760,760 scale=0.01
    + ImageView sprite=window-rays takesTouches=false
    + PreparedTween id=0 kind=Scale to=1,1,1 time=0.5 ease=OutBack
    + PreparedTween id=1 kind=Scale to=0,0,1 time=0.35 delay=1.9 ease=InBack
    + PreparedTween kind=Turn amount=70 time=4 ease=Linear autoPlay wholeTurn
  joy center pos=0,0,-1
    + ParticleView effect=delicious
  # Another portion of ice cream each time; the last name of the list is never drawn.
  treat center pos=0,170,-1.5 scale=0.01
    + IceCreamPraise iceCreamImage=. iceCreamPictures=treat-cone,treat-sundae,treat-swirl,treat-cone
    + ImageView sprite=treat-cone takesTouches=false
    + PreparedTween id=0 kind=Scale to=1,1,1 time=0.5 delay=0.2 ease=OutBack
    + PreparedTween id=1 kind=Scale to=0,0,1 time=0.3 delay=1.9 ease=InBack
  Image-Congratulations center pos=0,0,-2 scale=0.01
    + ImageView sprite=praise-mouthwatering takesTouches=false
    + DrawnWord
    # At its largest it just fits between the edges of an upright window.
    + PreparedTween id=0 kind=Scale to=1,1,1 time=0.6 curve="0:0 0.35:1.04 0.6:0.95 0.8:1.02 1:1"
    + PreparedTween id=1 kind=Scale to=0,0,1 time=0.3 delay=1.9 ease=InBack
