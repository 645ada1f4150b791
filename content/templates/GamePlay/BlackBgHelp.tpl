# The darkness of a lesson. Its sorting order is far below that of all that must stay bright: see SceneLayers.
BlackBgHelp center size=1,1 layer=9 scale=113.6
  + LessonDarkness
  shade center size=60,60
    + ImageView sprite=black-backlay sortingOrder=-1000 takesTouches=false
    + PreparedTween kind=Fade amount=0 isFrom time=0.3 autoPlay
