# A row of icons in a catalogue of games. A place without a game stays hidden.
with count=4 step=146 size=112 font=22 click=OnIconClick
GameSlots size={count*step},{size+30}
  + EvenLabels
  repeat i=1..{count}
    slot{i} inactive center size={size},{size} pos={(i-(count+1)/2)*step},14
      + ImageView
      + Button click={click}
      txt-name bottom size={step-6},30 pos=0,-16
        + TextView fontSize={font} minFontSize=11 color=#ffffff outlineWidth=0.08 outlineColor=#2a0f5c richText=false
