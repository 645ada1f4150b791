# The power that a clip has brought during a level.
GamePlayVideoRewardPopup stretch
  + WindowTransition animatesOnClose
  + VideoPowerWindow PowerImage=Window/picture powerText=Window/Top-Panel/Image-Header/Text
  use Interface/Shade
  use Interface/Window name=Window height=520 stage=280
    picture top size=170,170 pos=0,-176
      + ImageView sprite=power-1 keepAspect takesTouches=false
    txt-free bottom size=470,60 pos=0,190
      + TextView fontSize=36 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtYouGotPower
    use Interface/PillButton name=btn-claim id=ok click=OnClosePressed bottom pos=0,92
