# Asks whether the player wants to give the level up.
QuitConfirm-Level stretch
  + WindowTransition doAnimateOnDespawn
  + QuitConfirmLevel
  use Interface/Shade
  use Interface/Window height=570 stage=300 id=txt_quitLevelTitle click=OnCloseButtonPressed
    girl top size=164,238 pos=-60,-170
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    heart top size=110,100 pos=100,-168
      + ImageView sprite=heart takesTouches=false
    txt-content bottom size=470,90 pos=0,208
      + TextView fontSize=34 smallestSize=18 wrap color=#8a2a5c
      + LocaleText_uGUI txtID=txt_quitLevelDesc
    use Interface/PillButton name=btn-keep-playing id=txt_keepPlaying click=OnKeepPlayingButtonPressed width=310 height=96 font=42 bottom pos=93,96
    use Interface/PillButton name=btn-quit id=txt_quit tone=grey click=OnQuitButtonPressed width=172 height=84 font=38 bottom pos=-162,96
