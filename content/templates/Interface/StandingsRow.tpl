# A player in a list of the best: place, face, name, points, the league that the place leads to, the gift that it wins.
with ground=row-panel width=498 height=70 inset=0
StandingsRow inactive size={width},{height+4}
  img-frame stretch
    + ImageView sprite={ground} takesTouches=false
  badge left size=46,48 pos={inset+33},1
    + ImageView enabled=false takesTouches=false
    txt-badge stretch margin=2,0,2,2
      + TextView fontSize=36 minFontSize=20 color=#c2276f
  face left size=54,57 pos={inset+87},1
    + ImageView sprite=face-frame takesTouches=false
    img-face center size=46,46 pos=0,1.5
      + ImageView keepAspect takesTouches=false
  txt-name stretch margin={inset+124},4,{inset+218},8
    + TextView fontSize=29 minFontSize=20 color=#8a2a5c align=Left richText=false
  Status-Content stretch
    reward-panel right size=100,50 pos={-164-inset},1
      txt-reward stretch
        + TextView fontSize=31 minFontSize=20 color=#c2276f align=Right
    League-Content right size=46,48 pos={-82-inset},1
      img-league size=42,46
        + ImageView keepAspect takesTouches=false
      up_arrow inactive bottomright size=26,27 pos=-2,8
        + ImageView sprite=rank-up takesTouches=false
      down_arrow inactive bottomright size=26,27 pos=-2,8
        + ImageView sprite=rank-down takesTouches=false
    currentGift right size=46,48 pos={-32-inset},2
      gift stretch
        + ImageView keepAspect takesTouches=false
