# A tournament is announced: what counts, how far the player is, and how long there is time to get in.
with id= sprite=trophy
LeagueEntry stretch
  + WindowTransition animatesOnClose
  + LeagueEntryWindow timerText=Window/time-left/txt-time progressText=Window/score/txt-score contentText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=640 stage=300 id={id} click=OnCloseButtonPressed
    sign top size=150,150 pos=0,-144
      + ImageView sprite={sprite} keepAspect takesTouches=false
    score top size=170,50 pos=0,-238
      + ImageView sprite=counter takesTouches=false
      txt-score stretch margin=12,2,12,6
        + TextView fontSize=32 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
    use Interface/Countdown name=time-left top pos=0,-298
    txt-content bottom size=480,130 pos=0,220
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=txt_great click=OnOkButtonPressed bottom pos=0,92
