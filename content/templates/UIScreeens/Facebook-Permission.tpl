# May the game know the player's friends? Nothing leads here: a login answers it.
Facebook-Permission stretch
  + WindowTransition doAnimateOnDespawn
  + FacebookPermission
  use Interface/Shade
  use Interface/Window height=560 stage=272 id=txt_permissionTitle click=OnCloseButtonPressed
    picture top size=150,150 pos=0,-166
      + ImageView sprite=btn-friends keepAspect takesTouches=false
    txt-words bottom size=470,110 pos=0,210
      + TextView fontSize=30 smallestSize=20 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_permissionWords
    use Interface/PillButton name=btn-friends id=txt_permissionGo click=OnGetFriendsButtonPressed bottom pos=0,92
