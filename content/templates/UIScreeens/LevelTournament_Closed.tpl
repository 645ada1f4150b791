# The time of a tournament over levels of its own is over.
LevelTournament_Closed stretch
  + WindowTransition animatesOnClose
  + LevelTournamentClosed fiveLevelImage=Window/way-5 tenLevelImage=Window/way-10
  use Interface/Shade
  use Interface/Window height=600 stage=280 id=txt_giftOver click=OnClosePressed
    repeat n=5,10
      way-{n} inactive top size=210,187 pos=0,-158
        + ImageView sprite=chest keepAspect takesTouches=false
        badge bottomleft size=84,88 pos=14,18
          + ImageView sprite=badge-grey takesTouches=false
          txt stretch margin=8,4,8,10
            + TextView text={n} fontSize=48 color=#ffffff outlineWidth=0.1 outlineColor=#5f5f5f
    clock top size=80,80 pos=86,-216
      + ImageView sprite=clock keepAspect takesTouches=false
    txt-content bottom size=470,100 pos=0,216
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_roundsOver
    use Interface/PillButton name=btn-ok id=ok click=OnClosePressed bottom pos=0,92
