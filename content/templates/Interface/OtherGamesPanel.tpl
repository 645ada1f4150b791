# A banner for each of our other games. Upright they move up and down, in a wide window sideways.
OtherGamesPanel stretch
  ground anchors=0.5,0.5,0.5,0.5
    + Backdrop picture=bg-games
  TryOtherGameScreen stretch
    + ScrolledGamesScreen PageTemplate=page gamePanel=scroll/games scroll=scroll
    scroll stretch
      + ClipArea
      + ScrollView content=games
      games top pivot=0.5,1 size=562,246
        + GridLayout cellSize=562,246 padding=0,16,0,16 limit=Columns count=1
        + ContentFit width height
    use Interface/GamePage name=page
    head topwide size=0,100 pos=0,-50
      txt-title center size=420,64 pos=0,10
        + TextView fontSize=48 minFontSize=26 color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c
        + LocaleLabel textId=txt_moreGames
      btn-close topright size=76,80 pos=-48,-50
        + ImageView sprite=btn-close
        + Button click=OnClosePressed
