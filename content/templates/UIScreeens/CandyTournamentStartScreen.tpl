# The tournament for collected sweets begins.
CandyTournamentStartScreen stretch
  + WindowTransition animatesOnClose
  + GhostTournamentStartScreen StartSound=giftStart
  + SoundSource
  use Interface/Shade
  use Interface/Window height=600 stage=310 id=txt_ghostTournament
    rays top size=320,320 pos=0,-156
      + ImageView sprite=window-rays takesTouches=false
    sign top size=176,176 pos=0,-158
      + ImageView sprite=ghost keepAspect takesTouches=false
    use Interface/Countdown name=time-left top pos=0,-308
      txt-time
        + GhostTournamentTimer
    txt-content bottom size=480,84 pos=0,206
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_ghostsBegin
    use Interface/PillButton name=btn-play id=txt_play click=OnPlayPressed bottom pos=0,92
