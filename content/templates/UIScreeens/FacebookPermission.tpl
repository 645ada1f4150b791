# Asks to see the player's friends.
FacebookPermission stretch
  + WindowTransition animatesOnClose
  + FacebookPermission
  use Interface/Shade
  use Interface/Window height=600 stage=290 id=txt_connectTitle click=OnCloseButtonPressed
    use Interface/TwoFriends name=friends top pos=0,-172
    heart top size=88,80 pos=0,-194
      + ImageView sprite=heart keepAspect takesTouches=false
    txt-desc bottom size=470,120 pos=0,228
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_connectDesc
    use Interface/PillButton name=btn-friends id=txt_fb_login click=OnGetFriendsButtonPressed bottom pos=0,92
