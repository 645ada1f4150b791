# The boost that a clip has brought. The level begins when it closes.
BoostVideoReward stretch
  + WindowTransition animatesOnClose
  + BoostVideoReward Container=Window/prize descriptionText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=590 stage=300 id=txt_great
    btn-close inactive
    prize top size=180,190 pos=0,-168
      + ImageView sprite=power-button takesTouches=false
      repeat id=7..9
        img-power-{id} inactive center size=124,124 pos=0,4
          + ImageView sprite=power-{id} keepAspect takesTouches=false
    txt-content bottom size=460,90 pos=0,216
      + TextView fontSize=34 minFontSize=18 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=txt_play click=OnOkButtonPressed bottom pos=0,92
