# A tournament over levels of its own, and what its treasure holds. id: title; text: what is said about it; ok: text of the button.
with id= text= ok=ok
Rounds stretch
  + WindowTransition animatesOnClose
  + LevelTournamentWindow Rewards=Window/rewards
  + SoundSource
  use Interface/Shade
  use Interface/Window height=764 stage=300 id={id} click=OnClosePressed
    rays top size=300,300 pos=0,-166
      + ImageView sprite=window-rays color=#ffffff66 takesTouches=false
    use Interface/Chest name=chest size=210 top pos=0,-166
    use Interface/Countdown name=time-left top pos=0,-298
      txt-time
        + LevelTournamentTimer
    txt-content bottom size=490,128 pos=0,366
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId={text}
    use Interface/RewardRow name=rewards bottom pos=0,236
    use Interface/PillButton name=btn-ok id={ok} click=OnOkPressed bottom pos=0,92
