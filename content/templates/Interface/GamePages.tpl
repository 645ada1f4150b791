# Pages side by side that turn, with a dot for each. Rows of icons are added to "view/content/page", which is copied for every page.
with width=610 height=450
GamePages size={width},{height+44}
  + CataloguePages
  view top size={width},{height} pos=0,{-height/2}
    + ClipArea
    + SwipeArea
    content left pivot=0,0.5 size={width},{height}
      page inactive left pivot=0,0.5 size={width},{height}
  Pagging bottom size={width},30 pos=0,17
    + HorizontalLayout spacing=10 align=MiddleCenter
    Dummy inactive size=22,22
      + ImageView sprite=page-dot takesTouches=false
