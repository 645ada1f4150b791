# A banner of our other games over the present screen. Children of "games" are the games; who wants it up calls ShowBanner.
StaticBanner stretch
  + OtherGamesBannerController Games=games/1,games/2,games/3,games/4 AdViewPanel=MainContent/panel picture=MainContent/panel/banner
  + OtherGamesBannerRoom
  games
    1
      + PromotedGame gameName="Moth Post" priority=1 packageName=com.talmesh.mothpost
          squarePicture=banner-square-MOTHPOST tallPicture=banner-upright-MOTHPOST flatPicture=banner-flat-MOTHPOST
      + PlayButtonStyle sprite=small-button-green fontSize=26 hasStroke strokeColor=#3a1060 verticalOnSquare=Bottom horizontalOnSquare=Center positionOnSquare=0,8
          verticalOnTall=Bottom horizontalOnTall=Center positionOnTall=0,10 verticalOnFlat=Center horizontalOnFlat=Right positionOnFlat=14,0
    2
      + PromotedGame gameName="Pawlas" priority=2 packageName=com.talmesh.pawlas
          squarePicture=banner-square-PAWLAS tallPicture=banner-upright-PAWLAS flatPicture=banner-flat-PAWLAS
      + PlayButtonStyle sprite=small-button-orange fontSize=26 hasStroke strokeColor=#3a1060 verticalOnSquare=Bottom horizontalOnSquare=Center positionOnSquare=0,8
          verticalOnTall=Bottom horizontalOnTall=Center positionOnTall=0,10 verticalOnFlat=Center horizontalOnFlat=Right positionOnFlat=14,0
    3
      + PromotedGame gameName="Moonleak" priority=3 packageName=com.talmesh.moonleak
          squarePicture=banner-square-MOONLEAK tallPicture=banner-upright-MOONLEAK flatPicture=banner-flat-MOONLEAK
      + PlayButtonStyle sprite=small-button-blue fontSize=26 hasStroke strokeColor=#3a1060 verticalOnSquare=Bottom horizontalOnSquare=Center positionOnSquare=0,8
          verticalOnTall=Bottom horizontalOnTall=Center positionOnTall=0,10 verticalOnFlat=Center horizontalOnFlat=Right positionOnFlat=14,0
    4
      + PromotedGame gameName="Cloud Barber" priority=4 packageName=com.talmesh.cloudbarber
          squarePicture=banner-square-CLOUDBARBER tallPicture=banner-upright-CLOUDBARBER flatPicture=banner-flat-CLOUDBARBER
      + PlayButtonStyle sprite=small-button-green fontSize=26 hasStroke strokeColor=#3a1060 verticalOnSquare=Bottom horizontalOnSquare=Center positionOnSquare=0,8
          verticalOnTall=Bottom horizontalOnTall=Center positionOnTall=0,10 verticalOnFlat=Center horizontalOnFlat=Right positionOnFlat=14,0
  MainContent stretch
    panel inactive topleft size=250,275
      + OtherGamesBannerPosition
      banner top pivot=0.5,1 size=250,250
        + ImageView
        + PromotedGamePicture nextPicture=next playButton=btn-play
        + Button click=OnBannerAdClicked
        next stretch
          + ImageView takesTouches=false
        name anchors=0,0,1,1
          + TextView fontSize=40 minFontSize=20 wrap color=#ffffff outlineWidth=0.16 outlineColor=#2a1250
        btn-play center size=190,64
          + PromotedPlayButton
          + ImageView
          + Button click=OnBannerAdClicked
          Text stretch margin=10,2,10,8
            + TextView fontSize=24 minFontSize=12 color=#ffffff
      btnRemoveAds bottomwide size=-12,26 pos=0,13
        + ImageView sprite=counter
        + Button click=OnRemoveAdClicked
        Text stretch margin=8,0,8,2
          + TextView fontSize=20 minFontSize=12 color=#ffffff
