# Asks whether the player wants to leave the game. The back key opens it on the map.
QuitConfirm-Game stretch
  + WindowTransition doAnimateOnDespawn
  + QuitConfirmGame
  use Interface/Shade
  use Interface/Window height=560 id=txt_quitTitle click=OnCloseButtonPressed
    girl center size=160,232 pos=-166,-20
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    txt-content center size=300,200 pos=86,10
      + TextView fontSize=36 smallestSize=20 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_quitDesc
    use Interface/PillButton name=btn-keep-playing id=txt_keepPlaying click=OnKeepPlayingButtonPressed width=290 height=84 font=36 bottom pos=88,84
    use Interface/PillButton name=btn-quit id=txt_quit tone=grey click=OnQuitButtonPressed width=170 height=84 font=36 bottom pos=-160,84
