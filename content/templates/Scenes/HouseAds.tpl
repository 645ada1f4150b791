# Everything that has to do with our other games, for those who make it: windows by their buttons, the rest as it stands on screens.
HouseAds
  + HouseAdsShow wall=wall
  use Scenes/MainScene
  wall inactive
    + Canvas match=1
    + CanvasScaleHandler
    + SortingGroup sortingOrder=90
    ground anchors=0.5,0.5,0.5,0.5 size=2000,2000
      + ImageView sprite=bg-games
    windows topwide pivot=0.5,1 size=0,400 pos=0,-20
      + GridLayout cellSize=290,52 spacing=8,6 align=UpperCenter
      repeat window=MoreGamesMainMenu,MoreGamesMainMenu_Windows,MoreGamesOfflineFinal,MoreGamesMainMenuOfflineWindows
        {window} size=290,52
          + ImageView sprite=small-button-purple
          + Button click=HouseAdsShow.OnWindow
          label stretch margin=14,2,14,8
            + TextView text={window} fontSize=24 smallestSize=10 color=#ffffff
