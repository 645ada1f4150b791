# The player has a place in a tournament of the leagues.
with id= sprite=trophy text=
LeagueStart stretch
  + WindowTransition animatesOnClose
  + SoundSource
  use Interface/Shade
  use Interface/Window height=690 stage=300 id={id}
    rays top size=300,300 pos=0,-142
      + ImageView sprite=window-rays takesTouches=false
    sign top size=160,160 pos=0,-148
      + ImageView sprite={sprite} keepAspect takesTouches=false
    use Interface/Countdown name=time-left top pos=0,-298
      txt-time
        + LeagueTimer
    txt-content bottom size=480,84 pos=0,308
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId={text}
    use Interface/LeagueLadder name=ladder size=70 bottom pos=0,206
    use Interface/PillButton name=btn-ok id=txt_great click=OnClosePressed bottom pos=0,92
    btn-info bottomright size=72,76 pos=-59,94
      + ImageView sprite=btn-help
      + Button click=OnHelpButtonPressed
