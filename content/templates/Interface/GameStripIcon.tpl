# An icon in a strip of other games.
with size=96
GameStripIcon inactive size={size},{size}
  + ImageView sprite=games-panel
  + Button click=OnGameIconClick
