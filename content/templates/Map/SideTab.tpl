# A tab of the map's side panel.
with tab= sprite=
SideTab size=84,82
  + ImageView
  + Button click=OnTabPressed({tab})
  icon size=68,72
    + ImageView sprite={sprite} takesTouches=false
  img-arrow left size=26,26 pos=-14,0 angle=-90 inactive
    + ImageView sprite=map-arrow keepAspect takesTouches=false
