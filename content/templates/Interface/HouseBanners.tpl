# The buttons that bring house banners and videos, for the scene that shows them.
HouseBanners
  + Canvas match=1
  + CanvasScaleHandler
  + SortingGroup sortingOrder=95
  + HouseBannersDemo
  + FolderBannerDemo banner=folder-banner
  use Interface/Placed name=buttons ap=0.5,0.5 al=0,0.5 p=0,-160 l=170,60 sp=600,48 sl=300,166
    + GridLayout cellSize=112,48 spacing=8 align=MiddleCenter
    repeat kind=Square,Tall,Flat,Film,Saved
      {kind} size=112,48
        + ImageView sprite=small-button-blue
        + Button click=Show{kind}
        label stretch margin=14,2,14,8
          + TextView text={kind} fontSize=24 minFontSize=10 color=#ffffff
  # The big banner with the small one on it; a tap clicks on it.
  use Interface/Placed name=folder-banner ap=0.5,0.5 al=1,0.5 p=0,222 l=-210,60 sp=380,152 sl=260,104 inactive
    + ImageView
    + Button click=OnBannerClick
    small right size=64,64 pos=40,0
      + ImageView takesTouches=false
  # Here it is wanted in every window.
  use Interface/StaticBanner name=banner
    ~ OtherGamesBannerRoom MinAspect=0
