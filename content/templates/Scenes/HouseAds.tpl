# Everything that has to do with our other games, for those who make it: windows by their buttons, the rest as it stands on screens.
HouseAds
  + OtherGamesDemo wall=wall
  use Scenes/MainScene
  use Interface/HouseBanners name=banners
  use Interface/HouseVideo name=video
  wall inactive
    + Canvas match=1
    + CanvasScaleHandler
    + SortingGroup sortingOrder=90
    ground anchors=0.5,0.5,0.5,0.5
      + Backdrop picture=bg-games
    windows topwide pivot=0.5,1 size=0,330 pos=0,-14
      + GridLayout cellSize=300,48 spacing=8,4 align=UpperCenter limit=Columns count=2
      repeat window=MoreGamesMainMenu,MoreGamesMainMenu_Windows,MoreGamesOfflineFinal,MoreGamesMainMenuOfflineWindows,MoreGames,TryOtherGameScreen,TryOtherGameScreenLC,NewMoreGamesScreen,ConnectionLostPopup,SettingsScreen
        {window} size=300,48
          + ImageView sprite=small-button-purple
          + Button click=OtherGamesDemo.OnWindow
          label stretch margin=14,2,14,8
            + TextView text={window} fontSize=24 minFontSize=10 color=#ffffff
    # Widgets, one beside the other.
    widgets center size=600,150 pos=0,90
      use Map/GamesButton name=round left pos=70,0
      any left size=92,92 pos=200,0
        + MenuGameBanner Icon=.
        + ImageView sprite=games-panel
      three left size=190,60 pos=350,0
        + MenuGameTrio Icon1=icon-1 Icon2=icon-2 Icon3=icon-3
        + HorizontalLayout spacing=5
        repeat i=1..3
          icon-{i} size=60,60
            + ImageView sprite=games-panel
      static left size=110,110 pos=520,0
        + FixedGameBanner PictureHolder=ad Pictures=PAWLAS,MOONLEAK,BOLTANDBEAN,YAWNYARD
        ad stretch
          spot_ad_Image stretch
            + ImageView
            + Button click=OnClicked
    settings center size=600,70 pos=0,-12
      use Interface/GamesRow name=icons center
    wide bottomwide pivot=0.5,0 size=0,100 pos=0,250
      use UIScreeens/HouseAdsLandscape bottom pivot=0.5,0
    level bottomwide pivot=0.5,0 size=0,100 pos=0,140
      use UIScreeens/HouseAds
    won bottomwide pivot=0.5,0 size=0,120 pos=0,10
      use UIScreeens/HouseAds_Levelcomplete
