# The whole game as one winding path, with the player and friends where they stand.
MapProgress stretch
  + WindowTransition animatesOnClose
  + WindowRules BackKey=NothingInSidePanel
  + MapProgress MapContainer=Window/view/content/map view=Window/view window=Window playerMarker=Window/view/content/markers/maplevel_blue
      friendMarker=Window/view/content/markers/maplevel_orange scroll=Window/view
  use Interface/Shade
  use Interface/PlainWindow name=Window height=920 id=txt_wholeWay click=OnCloseButtonPressed
    view center size=500,800 pos=0,-24
      + ClipArea
      + ScrollView content=content
      content bottom pivot=0.5,0 size=500,300
        map bottom pivot=0.5,0 size=500,300
          repeat land
            use Map/JourneyPiece name=map-{land} land={land} bottom pivot=0.5,0
          map-0 bottom pivot=0.5,0 size=500,80
            ground bottom pivot=0.5,0 size=500,120
              + ImageView sprite=journey-start takesTouches=false
            stone top size=64,66 pos=0,-4
              + ImageView sprite=map-dot takesTouches=false
            Text top size=54,40 pos=0,1
              + TextView text=1 fontSize=26 minFontSize=14 color=#8a2a5c
        markers bottom pivot=0.5,0 size=2,2
          maplevel_orange inactive size=50,68
            frame_back size=47,65 pos=-31,36 inactive
              + ImageView sprite=map-pin-blue takesTouches=false
            pin size=50,68 pos=-26,32
              + ImageView sprite=map-pin-orange takesTouches=false
            image size=30,30 pos=-26,42
              + ImageView sprite=avatar keepAspect takesTouches=false
            frame
              image inactive size=2,2
          maplevel_blue inactive size=66,90
            pin size=66,90 pos=0,44
              + ImageView sprite=map-pin-pink takesTouches=false
            image size=39,39 pos=0,57
              + ImageView sprite=map-face keepAspect takesTouches=false
