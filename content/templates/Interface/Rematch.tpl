# A won tournament waits for its harder levels; a clip opens them at once.
Rematch stretch
  + WindowTransition animatesOnClose
  + RepeatTournamentWindow Rewards=Window/rewards watchVideoButton=Window/btn-video OkButton=Window/btn-ok
  + SoundSource
  use Interface/Shade
  use Interface/Window height=764 stage=300 id=txt_rematchTitle click=OnClosePressed
    rays top size=300,300 pos=0,-166
      + ImageView sprite=window-rays color=#ffffff66 takesTouches=false
    use Interface/Chest name=chest size=210 top pos=0,-166
    use Interface/Countdown name=time-left top pos=0,-298
      txt-time
        + RepeatTournamentTimer
    txt-content bottom size=490,128 pos=0,366
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_rematch
    use Interface/RewardRow name=rewards bottom pos=0,236
    use Interface/PillButton name=btn-ok id=ok click=OnClosePressed bottom pos=0,92
    use Interface/PillButton name=btn-video inactive id=txt_rematchNow click=OnWatchVideoPressed bottom pos=0,92
      badge topright size=56,56 pos=-8,-6
        + ImageView sprite=badge-video keepAspect
