# The common window: frame, violet stage, ribbon with a title, round button that closes. The screen around it has a
# WindowTransition, a Shade and this. More in the README of this folder's parent.
with width=560 height=620 stage=272 id= title= click=OnClosePressed
Window center size={width},{height} pos=0,-24
  + GroupAlpha
  + WindowFrame stageDepth={stage}
  + EvenLabels
  + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.08
  # Gone after 0.4 s: WindowTransition.CloseDelay.
  + PreparedTween id=1 kind=Scale to=0.2,0.2,1 time=0.28 ease=InBack
  + PreparedTween id=1 kind=Fade amount=0 time=0.06 delay=0.22
  frame center size={width},{height}
    + ImageView sprite=window-frame
  stage-back top pivot=0.5,1 size={width-24},{stage-26} pos=0,-36
    + ImageView sprite=window-stage takesTouches=false
  Top-Panel top size={width+40},{(width+40)*0.23} pos=0,{60-(width+40)*0.115}
    Image-Header stretch
      + ImageView sprite=ribbon
      Text top size={width-166},80 pos=0,{(width+40)*-0.0883}
        + TextView text="{title}" fontSize=54 minFontSize=24 bend={(width+40)*5.208} color=#ffffff outlineWidth=0.08 outlineColor=#7c1549
            shadowColor=#7c1549
        + LocaleLabel textId={id}
  btn-close topright size=80,84 pos=-30,-4
    + ImageView sprite=btn-close
    + Button click={click}
