# The end of a clip: the game that it advertises.
Card-{game} stretch
  + ImageView color={game.ink} takesTouches=false
  rays center size=620,620 pos=190,-20
    + ImageView sprite=fx_rays color=#ffffff50 takesTouches=false
  hero center size=330,335
    + ImageView sprite=hero-{game} takesTouches=false
  title center size=400,250 pos=-140,50
    + TextView text="{game.name}" fontSize=84 minFontSize=40 wrap color=#ffffff outlineWidth=0.16 outlineColor={game.ink}
