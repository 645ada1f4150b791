# Asks whether the player wants to give the level up.
QuitConfirm-Level stretch
  + WindowTransition doAnimateOnDespawn
  + QuitConfirmLevel
  use Interface/Shade
  use Interface/Window height=540 id=txt_quitLevelTitle click=OnCloseButtonPressed
    MainContent stretch
      girl center size=160,232 pos=-166,0
        + ImageView sprite=girl-sad keepAspect takesTouches=false
      heart center size=84,76 pos=86,84
        + ImageView sprite=heart takesTouches=false
      txt-content center size=300,130 pos=86,-20
        + TextView fontSize=34 smallestSize=18 wrap color=#8a2a5c
        + LocaleText_uGUI txtID=txt_quitLevelDesc
    use Interface/PillButton name=btn-keep-playing id=txt_keepPlaying click=OnKeepPlayingButtonPressed width=290 height=84 font=36 bottom pos=88,84
    use Interface/PillButton name=btn-quit id=txt_quit tone=grey click=OnQuitButtonPressed width=170 height=84 font=36 bottom pos=-160,84
