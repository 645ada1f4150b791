# Progress is safe with an account.
SaveYourProgress stretch
  + WindowTransition animatesOnClose
  + SaveYourProgress
  use Interface/Shade
  use Interface/Window height=600 stage=280 id=txt_saveProgress click=OnCloseButtonPressed
    cloud top size=170,130 pos=0,-164
      + ImageView sprite=cloud-sync keepAspect takesTouches=false
      lock center size=64,66 pos=0,-14
        + ImageView sprite=lock keepAspect takesTouches=false
    txt-desc bottom size=470,120 pos=0,228
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_saveProgressDesc
    use Interface/PillButton name=btn-connect id=txt_fb_login click=OnFacebookConnectButton bottom pos=0,92
