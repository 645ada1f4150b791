# Invites the player to log in to the friends' network.
ConnectOffer stretch
  use Interface/Shade
  use Interface/Window name=Facebook-Content height=660 stage=280 id=txt_connectTitle click=OnCloseButtonPressed
    use Interface/TwoFriends name=friends top pos=0,-168
    heart top size=88,80 pos=0,-190
      + ImageView sprite=heart keepAspect takesTouches=false
    MainContent bottom pivot=0.5,0 size=496,350 pos=0,24
      txt-desc top size=470,110 pos=0,-60
        + TextView fontSize=29 minFontSize=18 wrap color=#8a2a5c
        + LocaleLabel textId=txt_connectDesc
      free-coins top size=470,76 pos=0,-166 inactive
        coins left size=84,70 pos=164,0
          + ImageView sprite=coins keepAspect takesTouches=false
        number left pivot=0,0.5 size=170,70 pos=216,2
          + TextView fontSize=60 color=#c2276f align=Left
      Text-coinsFree-other top size=470,70 pos=0,-166 inactive
        + TextView fontSize=32 minFontSize=18 wrap color=#8a2a5c
        + LocaleLabel textId=txt_connectCoins
      use Interface/PillButton name=btn-connect id=txt_fb_login click=OnConnectButtonPressed bottom pos=0,66
