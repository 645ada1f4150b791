# One of the best three, on the podium: the parts of a row, standing on each other.
with place=1 high=122 size=98
StandingsPlace inactive bottom pivot=0.5,0 size=154,{high+size*0.9}
  Shine inactive bottom size=230,230 pos=0,{high+size*0.4}
    + ImageView sprite=window-rays takesTouches=false
  img-frame bottom size=154,{high} pos=0,{high/2}
    + ImageView sprite=podium-{place} takesTouches=false
  face bottom size={size},{size*1.05} pos=0,{high+size*0.45-9}
    + ImageView sprite=face-place-{place} takesTouches=false
    img-face center size={size*0.84},{size*0.84} pos=0,{size*0.025}
      + ImageView keepAspect takesTouches=false
  crown inactive bottom size=58,52 pos=0,{high+size*0.9+14}
    + ImageView sprite=crown keepAspect takesTouches=false
  badge bottom size=42,44 pos=-48,{high+2}
    + ImageView takesTouches=false
    txt-badge stretch margin=4,2,4,6
      + TextView fontSize=30 minFontSize=16 color=#ffffff outlineWidth=0.1 outlineColor={place.deep}
  txt-name bottom size=136,30 pos=0,49
    + TextView fontSize=25 minFontSize=20 color={place.deep} richText=false
  Status-Content stretch
    reward-panel bottom size=110,32 pos=0,22
      txt-reward stretch
        + TextView fontSize=29 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor={place.deep}
    League-Content bottom size=26,27 pos=60,22
      up_arrow inactive stretch
        + ImageView sprite=rank-up takesTouches=false
      down_arrow inactive stretch
        + ImageView sprite=rank-down takesTouches=false
    currentGift bottom size=48,48 pos=48,{high+4}
      gift stretch
        + ImageView keepAspect takesTouches=false
