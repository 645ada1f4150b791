# The map, the home between levels.
EpisodeScreen stretch
  + EpisodeScreen
  + EpisodeScreenManager
  back pos=0,0,900 stretch
    + ImageView sortingOrder=-100
    + Backdrop picture=bg-map
  logo top size=560,213 pos=0,-190
    + ImageView sprite=pelloria-logo takesTouches=false
  use Interface/PillButton name=btn-level id= click=OnPlayButtonPressed width=380 height=108 font=54 bottom pos=0,200
