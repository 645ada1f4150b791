# New lives for coins, by waiting, from friends, and for a clip if there is one. Life-Refill-Zero and Life-Refill-Zero-Ad differ from it only in what they offer.
with height=640
Life-Refill stretch
  + WindowTransition animatesOnClose
  + LifeScreen PriceText=Window/btn-reload/price/txt-price livesText=Window/heart/txt-lives refillTimeText=Window/time-left/txt-time
      refillInstruction=Window/txt-next-life timeLeft=Window/time-left refillButton=Window/btn-reload videoButton=Window/others/btn-video
      askFriendsButton=Window/others/btn-ask-friends lifeAddedSound=lifeAddAnimationSound
  + SoundSource
  use Interface/Shade
  use Interface/Window height={height} stage=322 id=txt_moreLives click=OnCloseButtonPressed
    heart top size=170,154 pos=0,-148
      + ImageView sprite=heart takesTouches=false
      + PreparedTween autoPlay kind=Scale to=1.05,1.05,1 time=0.7 ease=InOutSine loops=-1 loopKind=PingPong
      txt-lives stretch margin=20,20,20,30
        + TextView text=0 fontSize=84 minFontSize=30 color=#ffffff outlineWidth=0.08 outlineColor=#9f1022
    txt-next-life top size=400,36 pos=0,-250
      + TextView fontSize=28 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
      + LocaleLabel textId=txt_nextLife
    use Interface/Countdown name=time-left text=00:00 width=170 top pos=0,-312
    txt-content bottom size=470,60 pos=0,{height-378}
      + TextView fontSize=34 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_allLives
    use Interface/Pill name=btn-reload click=OnRefillClick bottom size=400,104 pos=0,{height-470}
      + HorizontalLayout align=MiddleCenter controlWidth spacing=12 padding=0,0,0,8
      label stretch margin=0,2,0,10
        + LayoutItem maxWidth=220
        + TextView fontSize=50 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
        + LocaleLabel textId=txt_refill
      use Interface/Price name=price number=txt-price
    # Whichever of them is shown stands in the middle.
    others bottom size=330,{height-564} pos=0,{(height-640)/2+66}
      + VerticalLayout spacing=16 align=MiddleCenter
      use Interface/Pill name=btn-video tone=blue click=OnVideoButtonClicked inactive size=330,76
        + HorizontalLayout align=MiddleCenter controlWidth spacing=6 padding=0,0,0,6
        clip size=50,52
          + LayoutItem preferredWidth=50
          + ImageView sprite=badge-video keepAspect takesTouches=false
        label stretch margin=0,2,0,8
          + LayoutItem maxWidth=234
          + TextView fontSize=36 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#08306f
          + LocaleLabel textId=txt_lifeForClip
      use Interface/Pill name=btn-ask-friends tone=blue click=OnAskFriendsButtonPressed inactive size=330,76
        label stretch margin=28,2,28,8
          + TextView fontSize=36 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#08306f
          + LocaleLabel textId=txt_askFriends
        use Interface/LoginGift name=coins topright pos=10,-8
