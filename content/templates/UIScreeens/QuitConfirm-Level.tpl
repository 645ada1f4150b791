# Asks whether the player wants to give the level up.
QuitConfirm-Level stretch
  + WindowTransition animatesOnClose
  + QuitLevelWindow MainContent=Window/MainContent TrophyContent=Window/TrophyContent LevelContainer=Window/levels
  use Interface/Shade
  use Interface/Window height=570 stage=300 id=txt_quitLevelTitle click=OnCloseButtonPressed
    MainContent top size=520,240 pos=0,-170
      girl center size=164,238 pos=-60,0
        + ImageView sprite=girl-sad keepAspect takesTouches=false
      heart center size=110,100 pos=100,2
        + ImageView sprite=heart takesTouches=false
        + PreparedTween autoPlay kind=Scale to=1.06,1.06,1 time=0.6 ease=InOutSine loops=-1 loopKind=PingPong
    TrophyContent inactive top size=520,240 pos=0,-170
      girl center size=150,217 pos=-120,0
        + ImageView sprite=girl-sad keepAspect takesTouches=false
      use Interface/Crowns name=Trophy center pos=80,30
      txt-crown center size=300,40 pos=80,-66
        + TextView fontSize=30 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
        + LocaleLabel textId=txt_crownAtStake
    levels inactive top size=520,90 pos=0,-246
      use Interface/TournamentStrip name=Level-Back center
    txt-content bottom size=470,90 pos=0,208
      + TextView fontSize=34 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_quitLevelDesc
    use Interface/PillButton name=btn-keep-playing id=txt_keepPlaying click=OnCloseButtonPressed width=310 height=96 font=42 bottom pos=93,96
    use Interface/PillButton name=btn-quit id=txt_quit tone=grey click=OnQuitButtonPressed width=172 height=84 font=38 bottom pos=-162,96
