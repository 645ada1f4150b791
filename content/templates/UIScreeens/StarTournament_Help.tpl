# Below the stars of the window before a level: which of them the tournament for stars still counts.
StarTournament_Help center size=5000,5000
  + StarTournamentHelp StarContent=stars helpText=box/txt-help
  + SortingGroup sortingOrder=6
  + ImageView sprite=black-backlay
  + PreparedTween kind=Fade amount=0 isFrom time=0.2 autoPlay
  stars center size=340,110 pos=0,116
    repeat n=1..3
      ground-{n} center size=100,100 pos={(n-2)*104},{(n-1)*(3-n)*10}
        + ImageView sprite=star-empty takesTouches=false
    repeat n=1..3
      Star_{n} inactive center size=100,100 pos={(n-2)*104},{(n-1)*(3-n)*10}
        + ImageView sprite=star takesTouches=false
        + PreparedTween id=0 kind=Scale to=0.25,0.25,1 time=0.7 loops=-1 loopKind=PingPong ease=InOutSine
    glitter center size=1,1 pos=0,0
      + ParticleView effect=star_level_map autoPlay=false
      + RepeatingEffect particles=.
  box center size=500,170 pos=0,-44
    ground stretch scale=1,-1,1
      + ImageView sprite=speech-box takesTouches=false
    txt-help stretch margin=30,32,30,18
      + TextView fontSize=34 minFontSize=20 wrap color=#7a2a8a
  use Interface/PillButton name=btn-ok id=ok click=OnCloseButtonClicked center pos=0,-192
