# The chosen game of a catalogue: its banner and its name. Banner and button lead to its page.
with width=560
GameBanner size={width},{width*0.62+66}
  banner top size={width-24},{(width-24)*0.618} pos=0,{(width-24)*-0.309-12}
    + ImageView takesTouches keepAspect
    + Button click=OnBannerClick
  rim top size={width},{(width-24)*0.618+24} pos=0,{(width-24)*-0.309-12}
    + ImageView sprite=banner-frame takesTouches=false
  txt-name bottom size={width-230},56 pos=-105,24
    + TextView fontSize=38 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c align=Left richText=false
  use Interface/PillButton name=btn-store id=txtPlayNow1 width=200 height=64 font=32 click=OnBannerClick bottom pos={width/2-106},24
