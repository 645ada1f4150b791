# The account that is logged in, and what it has reached.
TalLogoutScreen stretch
  + WindowTransition animatesOnClose
  + MailProfileScreen StatisticsContent=Window/reached emailText=Window/txt-email
  use Interface/Shade
  use Interface/Window height=630 stage=310 id=txt_account click=OnClosePressed
    reached top size=476,176 pos=0,-186
      + ImageView sprite=stage-card takesTouches=false
      Image-level top size=64,64 pos=-156,-44
        + ImageView sprite=btn-map keepAspect takesTouches=false
      Image-star top size=68,64 pos=0,-44
        + ImageView sprite=star keepAspect takesTouches=false
      Image-trophy top size=64,64 pos=156,-44
        + ImageView sprite=trophy keepAspect takesTouches=false
      Text-LevelCompleted top size=148,52 pos=-156,-104
        + TextView fontSize=44 minFontSize=18 color=#c2276f
      Text-StarCollected top size=148,52 pos=0,-104
        + TextView fontSize=44 minFontSize=18 color=#c2276f
      Text-TotalPlayed top size=148,52 pos=156,-104
        + TextView fontSize=44 minFontSize=18 color=#c2276f
      txt-levels top size=148,32 pos=-156,-144
        + TextView fontSize=24 minFontSize=14 color=#8a2a5c
        + LocaleLabel textId=txt_levelsDone
      txt-stars top size=148,32 pos=0,-144
        + TextView fontSize=24 minFontSize=14 color=#8a2a5c
        + LocaleLabel textId=txt_starsGot
      txt-game top size=148,32 pos=156,-144
        + TextView fontSize=24 minFontSize=14 color=#8a2a5c
        + LocaleLabel textId=txt_ofTheGame
    txt-email bottom size=470,46 pos=0,272
      + TextView fontSize=32 minFontSize=14 color=#8a2a5c richText=false
    use Interface/PillButton name=btn-logout id=txt_logout click=OnLogOutPressed bottom pos=0,184
    use Interface/PillButton name=btn-password id=txt_changePassword tone=blue click=OnResetPasswordPressed bottom pos=0,76 width=350 height=76 font=34
