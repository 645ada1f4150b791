# A player in a list that knows no leagues: place, face, name, points.
with ground=row-panel width=498 height=70 inset=0 icon=star
ScoreRow inactive size={width},{height+4}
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
  txt-name stretch margin={inset+124},4,{inset+170},8
    + TextView fontSize=29 minFontSize=20 color=#8a2a5c align=Left richText=false
  reward-panel right size=150,50 pos={-89-inset},1
    txt-reward stretch margin=0,0,52,0
      + TextView fontSize=31 minFontSize=20 color=#c2276f align=Right
    icon right size=42,42 pos=-23,0
      + ImageView sprite={icon} keepAspect takesTouches=false
