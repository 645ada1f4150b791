# A power that a clip brings, on its way to its button.
video-animation-trail center size=70,70 layer=9
  + ImageView sprite=badge-video keepAspect takesTouches=false
  + SortingGroup sortingOrder=70
  trail center size=1,1
    + ParticleView effect=sparkel
