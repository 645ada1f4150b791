# The wide banner of one of our other games, another one every few seconds.
HouseAdsLandscape bottom pivot=0.5,0 size=600,100
  + WideGameBanner BannerImage=banner
  banner stretch
    + ImageView sprite=games-panel
    + Button click=OnGameIconClick
