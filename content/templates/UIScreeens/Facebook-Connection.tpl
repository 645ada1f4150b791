# Logs the player in to the friends' network: on its way, done, or not.
Facebook-Connection stretch
  + WindowTransition animatesOnClose
  + WindowRules BackKey=NothingInSidePanel
  + FacebookLoginWindow titleText=Window/Top-Panel/Image-Header/Text descriptionText=Window/txt-desc
      ConnectionLoading=Window/loading ConnectionSuccess=Window/success ConnectionFail=Window/fail okButton=Window/btn-ok closeButton=Window/btn-close
      successSound=lifeAddAnimationSound
  + SoundSource
  use Interface/Shade
  use Interface/Window height=600 stage=290 id=txt_connect_fb_title click=OnCloseButtonPressed
    btn-close inactive
    use Interface/TwoFriends name=friends top pos=0,-172
    loading top size=100,100 pos=0,-194
      Image-connect-status center size=96,96
        + ImageView sprite=spinner takesTouches=false
        + PreparedTween kind=Turn amount=-360 wholeTurn time=1.1 loops=-1 ease=Linear autoPlay ignoreTimeScale
    success inactive top size=100,100 pos=0,-194
      Image-connect-status center size=88,80
        + ImageView sprite=heart fill=Horizontal takesTouches=false
    fail inactive top size=100,100 pos=0,-194
      Image-connect-status center size=84,84
        + ImageView sprite=cross-mark fill=Horizontal takesTouches=false
    txt-desc bottom size=470,130 pos=0,226
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=ok click=OnOkButtonPressed bottom pos=0,92 inactive
