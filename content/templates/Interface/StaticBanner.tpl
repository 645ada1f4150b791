# A banner of our other games over the present screen. Children of "games" are the games; who wants it up calls ShowAds.
StaticBanner stretch
  + StaticBannerAdsController _lstBannerAdsData=games/1,games/2,games/3,games/4 BannerAdsObject=MainContent/panel/banner
      BannerAdsObjectDummy=MainContent/panel/banner/next AdViewPanel=MainContent/panel btnPlay=MainContent/panel/banner/btn-play
  games
    1
      + BannerAdDetails gameName="Moth Post" setPriority=1 AndroidUrl=com.talmesh.mothpost
          squareBannerImages=banner-square-MOTHPOST verticalBannerImages=banner-upright-MOTHPOST horizontalBannerImages=banner-flat-MOTHPOST
      + BannerAdButtonDetails spriteImages=small-button-green fontSize=26 hasStrock strockColor=#3a1060 squareVertical=BOTTOM squareHorizontal=CENTER squarePosition=0,8
          verticalVertical=BOTTOM verticalHorizontal=CENTER verticalPosition=0,10 horizontalVertical=CENTER horizontalHorizontal=RIGHT horizontalPosition=14,0
    2
      + BannerAdDetails gameName="Pawlas" setPriority=2 AndroidUrl=com.talmesh.pawlas
          squareBannerImages=banner-square-PAWLAS verticalBannerImages=banner-upright-PAWLAS horizontalBannerImages=banner-flat-PAWLAS
      + BannerAdButtonDetails spriteImages=small-button-orange fontSize=26 hasStrock strockColor=#3a1060 squareVertical=BOTTOM squareHorizontal=CENTER squarePosition=0,8
          verticalVertical=BOTTOM verticalHorizontal=CENTER verticalPosition=0,10 horizontalVertical=CENTER horizontalHorizontal=RIGHT horizontalPosition=14,0
    3
      + BannerAdDetails gameName="Moonleak" setPriority=3 AndroidUrl=com.talmesh.moonleak
          squareBannerImages=banner-square-MOONLEAK verticalBannerImages=banner-upright-MOONLEAK horizontalBannerImages=banner-flat-MOONLEAK
      + BannerAdButtonDetails spriteImages=small-button-blue fontSize=26 hasStrock strockColor=#3a1060 squareVertical=BOTTOM squareHorizontal=CENTER squarePosition=0,8
          verticalVertical=BOTTOM verticalHorizontal=CENTER verticalPosition=0,10 horizontalVertical=CENTER horizontalHorizontal=RIGHT horizontalPosition=14,0
    4
      + BannerAdDetails gameName="Cloud Barber" setPriority=4 AndroidUrl=com.talmesh.cloudbarber
          squareBannerImages=banner-square-CLOUDBARBER verticalBannerImages=banner-upright-CLOUDBARBER horizontalBannerImages=banner-flat-CLOUDBARBER
      + BannerAdButtonDetails spriteImages=small-button-green fontSize=26 hasStrock strockColor=#3a1060 squareVertical=BOTTOM squareHorizontal=CENTER squarePosition=0,8
          verticalVertical=BOTTOM verticalHorizontal=CENTER verticalPosition=0,10 horizontalVertical=CENTER horizontalHorizontal=RIGHT horizontalPosition=14,0
  MainContent stretch
    panel inactive topleft size=250,275
      + BannerAdsPosition
      banner top pivot=0.5,1 size=250,250
        + ImageView
        + Button click=OnBannerAdClicked
        next stretch
          + ImageView takesTouches=false
        name anchors=0,0,1,1
          + TextView fontSize=40 smallestSize=20 wrap color=#ffffff outlineWidth=0.16 outlineColor=#2a1250
        btn-play center size=190,64
          + PlayButtonPosition
          + ImageView
          + Button click=OnBannerAdClicked
          Text stretch margin=10,2,10,8
            + TextView fontSize=24 smallestSize=12 color=#ffffff
      btnRemoveAds bottomwide size=-12,26 pos=0,13
        + ImageView sprite=counter
        + Button click=OnRemoveAdClicked
        Text stretch margin=8,0,8,2
          + TextView fontSize=20 smallestSize=12 color=#ffffff
