# The icon of a game that a screen names by itself.
with game=MOTHPOST title= package= size=100
ChosenGame size={size},{size} pivot=0,0.5
  + GameIcon gameName="{title}" banner=banner-{game} packageName={package}
  + ImageView sprite={game}
  + Button click="OnGameIconClick({title})"
  img_border inactive stretch margin=-3,-3,-3,-3
    + ImageView sprite=game-chosen takesTouches=false
  txt_name bottom size=116,35 pos=0,-19
    + TextView text="{title}" fontSize=17 minFontSize=13 lineSpacing=0.8 wrap anchor=Top color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c richText=false
