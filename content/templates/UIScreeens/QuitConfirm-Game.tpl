# Asks whether the player wants to leave the game. The back key opens it on the map.
QuitConfirm-Game stretch
  + WindowTransition animatesOnClose
  + QuitConfirmGame
  use Interface/Shade
  use Interface/Window height=570 stage=300 id=txt_quitTitle click=OnCloseButtonPressed
    girl top size=164,238 pos=0,-170
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    txt-content bottom size=470,90 pos=0,208
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_quitDesc
    use Interface/PillButton name=btn-keep-playing id=txt_keepPlaying click=OnKeepPlayingButtonPressed width=310 height=96 font=42 bottom pos=93,96
    use Interface/PillButton name=btn-quit id=txt_quit tone=grey click=OnQuitButtonPressed width=172 height=84 font=38 bottom pos=-162,96
