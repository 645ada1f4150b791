# It is too late to get into this tournament.
with id= sprite=trophy
LeagueOver stretch
  + WindowTransition animatesOnClose
  + LeagueEntryClosed
  use Interface/Shade
  use Interface/Window height=580 stage=260 id={id} click=OnCloseButtonPressed
    sign top size=150,150 pos=0,-152
      use Interface/PopPicture name=picture sprite={sprite}
    clock top size=72,72 pos=64,-200
      + ImageView sprite=clock keepAspect takesTouches=false
    txt-content bottom size=480,120 pos=0,216
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_leagueEntryOver
    use Interface/PillButton name=btn-ok id=ok click=OnOkButtonPressed bottom pos=0,92
