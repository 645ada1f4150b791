# The treasure beside the last level of a land.
EpisodeTreasure center size=104,92
  + EpisodeTreasure
  + ImageView sprite=black-backlay color=#00000000
  + Button click=OnTreasurePressed
  closed stretch
    + ImageView sprite=chest keepAspect takesTouches=false
  open inactive stretch
    + ImageView sprite=chest-open keepAspect takesTouches=false
