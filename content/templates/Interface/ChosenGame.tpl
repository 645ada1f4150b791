# The icon of a game that a screen names by itself.
with game=MOTHPOST title= package= size=100
ChosenGame size={size},{size} pivot=0,0.5
  + MoreAppsDetails appName="{title}" banner=banner-{game} googleUrl={package}
  + ImageView sprite={game}
  + Button click="OnGameIconClick({title})"
  img_border inactive stretch margin=-3,-3,-3,-3
    + ImageView sprite=game-chosen takesTouches=false
  txt_name bottom size=112,28 pos=0,-14
    + TextView text="{title}" fontSize=19 smallestSize=11 color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c marks=false
