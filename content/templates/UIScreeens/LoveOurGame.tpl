# Whether the player likes the game; those who do are asked for stars later.
LoveOurGame stretch
  + WindowTransition animatesOnClose
  + LoveOurGame
  use Interface/Shade
  use Interface/Window height=620 stage=290 id=txt_loveTitle click=CloseWindow
    img-girl top size=170,230 pos=0,-164
      + ImageView sprite=girl-joy keepAspect takesTouches=false
    txt-question bottom size=470,90 pos=0,264
      + TextView fontSize=32 minFontSize=20 color=#8a2a5c wrap
      + LocaleLabel textId=txt_loveAsk
    use Interface/PillButton name=btn-like id=txt_loveYes click=OnLikeButtonPressed bottom pos=0,166
    use Interface/PillButton name=btn-dislike id=txt_loveNo click=OnDislikeButtonPressed bottom pos=0,62 tone=grey height=72 font=30
