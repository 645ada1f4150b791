# The whole game as one winding path, with the player and friends where they stand.
MapProgress stretch
  + WindowTransition doAnimateOnDespawn
  + WindowRules BackKey=NothingInSidePanel
  + MapProgress MapContainer=Window/view/content/map view=Window/view window=Window maplevel_blue=Window/view/content/markers/maplevel_blue
      maplevel_orange=Window/view/content/markers/maplevel_orange scroll=Window/view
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
            Text top size=54,40 pos=0,6
              + TextView text=1 fontSize=26 smallestSize=14 color=#8a2a5c
        markers bottom pivot=0.5,0 size=2,2
          maplevel_orange inactive size=62,84
            frame_back size=58,80 pos=-38,44 inactive
              + ImageView sprite=map-pin-blue takesTouches=false
            pin size=62,84 pos=-32,40
              + ImageView sprite=map-pin-orange takesTouches=false
            image size=37,37 pos=-32,52
              + ImageView sprite=avatar keepAspect takesTouches=false
            frame
              image inactive size=2,2
          maplevel_blue inactive size=78,106
            pin size=78,106 pos=0,52
              + ImageView sprite=map-pin-pink takesTouches=false
            image size=46,46 pos=0,67
              + ImageView sprite=map-face keepAspect takesTouches=false
