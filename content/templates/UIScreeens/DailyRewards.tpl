# Today's cards. The player turns one.
DailyRewards stretch
  + WindowTransition animatesOnClose
  + DailyRewards CardContainer=Window/cards ShownCard=Window/open-card TomorrowText=Window/txt-tomorrow tapForRewardText=Window/txt-tap closeButton=Window/btn-close
      doubleButton=Window/btn-doubleRewards ShareOffer=. rewardSound=cardTake turnSound=cardTurn
  + ShareOffer Source=DailyReward ShareButton=Window/btn-share
  + SoundSource
  use Interface/Shade
  use Interface/Window height=660 stage=350 id=txt_dailyTitle click=OnClosePressed
    btn-close inactive
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
    cards top size=500,206 pos=0,-194
      repeat n=1..3
        Card-{n} center size=152,206 pos={n*166-332},0
          + ImageView sprite=card-back
          + GroupAlpha
          + Button click=OnCardPressed
          + PreparedTween kind=Turn amount={n*3-6} time=0.01 autoPlay
    use Interface/DailyCard name=open-card inactive top pos=0,-194
    txt-tap bottom size=470,90 pos=0,186
      + TextView fontSize=38 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_dailyTap
    txt-tomorrow inactive bottom size=470,80 pos=0,212
      + PreparedTween kind=Fade amount=0 isFrom time=0.25 autoPlay
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    use Interface/Pill name=btn-doubleRewards tone=orange click=OnVideoButtonClicked inactive bottom size=340,104 pos=-42,92
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + HorizontalLayout align=MiddleCenter controlWidth spacing=8 padding=0,0,0,8
      clip size=56,58
        + LayoutItem preferredWidth=56
        + ImageView sprite=badge-video keepAspect takesTouches=false
      label stretch margin=0,2,0,10
        + LayoutItem maxWidth=232
        + TextView fontSize=44 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#7a3500
        + LocaleLabel textId=txt_dailyDouble
    btn-share inactive bottomright size=84,88 pos=-72,92
      + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
      + ImageView sprite=btn-share
      + Button click=OnShareButtonPressed
