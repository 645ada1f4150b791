# The tournament for collected sweets is over, and has brought no prize.
CandyTournamentClosedScreen stretch
  + WindowTransition animatesOnClose
  + GhostTournamentClosed contentText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=580 stage=260 id=txt_ghostTournament
    sign top size=150,150 pos=0,-152
      + ImageView sprite=ghost keepAspect takesTouches=false
    clock top size=72,72 pos=64,-200
      + ImageView sprite=clock keepAspect takesTouches=false
    txt-content bottom size=480,120 pos=0,216
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=ok click=OnClosePressed bottom pos=0,92
