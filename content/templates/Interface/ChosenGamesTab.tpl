# One of two tabs with other games. The icons are added to "Content_MoreGames/MainContent/iconArea".
with current= other= opens= currentX=-130 otherX=130
ChosenGamesTab stretch
  + MoreGamesLayout GamesContent=Content_MoreGames MainContent=Content_MoreGames/MainContent gameBanner=Content_MoreGames/MainContent/gamebanner
      KidsMessage=Content_MoreGames/MainContent/Kids_message_banner iconArea=Content_MoreGames/MainContent/iconArea
  + MoreGamesTab gameBanner=Content_MoreGames/MainContent/gamebanner iconArea=Content_MoreGames/MainContent/iconArea
      CurrentTitleText=Content_MoreGames/titles/title-current OtherTitleText=Content_MoreGames/titles/title-other
  Content_MoreGames center size=640,1136
    titles topwide size=0,100 pos=0,-56
      title-current center size=240,70 pos={currentX},0
        + TextView fontSize=40 minFontSize=20 outlineWidth=0.08 outlineColor=#2a0f5c
        + LocaleLabel textId={current}
        img_badge inactive topright size=38,38 pos=-4,-4
          + ImageView sprite=badge-new takesTouches=false
      title-other center size=240,70 pos={otherX},0
        + Button click="OnTabPressed({opens})"
        + TextView fontSize=40 minFontSize=20 outlineWidth=0.1 outlineColor=#efe4ff
        + LocaleLabel textId={other}
        img_badge inactive topright size=38,38 pos=-4,-4
          + ImageView sprite=badge-new takesTouches=false
    MainContent stretch margin=0,116,0,90
      Kids_message_banner inactive top pivot=0.5,1 size=588,100
        txt-words stretch margin=20,6,20,20
          + TextView fontSize=28 minFontSize=16 wrap color=#ffe38a
          + LocaleLabel textId=txt_kidsMessage
      gamebanner top pivot=0.5,1 size=576,356
        + ImageView
        + Button click=OnGameBannerClick
        rim stretch margin=-12,-12,-12,-12
          + ImageView sprite=banner-frame takesTouches=false
      iconArea bottom pivot=0.5,0 size=580,383
        + GridLayout cellSize=100,100
        + ContentFit width enabled=false
