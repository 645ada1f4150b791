# The buttons that bring house banners and videos, for the scene that shows them.
HouseBanners
  + Canvas match=1
  + CanvasScaleHandler
  + SortingGroup sortingOrder=95
  + HouseBannersShow
  use Interface/Placed name=buttons ap=0.5,0.5 al=0,0.5 p=0,-160 l=170,60 sp=600,48 sl=300,110
    + GridLayout cellSize=140,48 spacing=8 align=MiddleCenter
    repeat kind=square,upright,flat,video
      {kind} size=140,48
        + ImageView sprite=small-button-blue
        + Button click=OnShow
        label stretch margin=14,2,14,8
          + TextView text={kind} fontSize=24 smallestSize=10 color=#ffffff
  # Here it is wanted in every window.
  use Interface/StaticBanner name=banner
    ~ StaticBannerAdsController DisableBannerAdAspect=0
