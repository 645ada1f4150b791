# Body of a window: frame, ribbon with a title, round button that closes. What is in it lies between the ribbon and the
# lower edge. The screen around it has a WindowTransition, a Shade and this.
with width=560 height=520 id= title= click=OnClosePressed
Window center size={width},{height}
  + GroupAlpha
  + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
  + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.08
  + PreparedTween id=1 kind=Scale to=0.2,0.2,1 time=0.28 ease=InBack
  + PreparedTween id=1 kind=Fade amount=0 time=0.06 delay=0.22
  frame stretch
    + ImageView sprite=window-frame
  ribbon top size={width+40},{(width+40)*0.23} pos=0,{(width+40)*-0.015}
    + ImageView sprite=ribbon
    txt-title stretch margin=70,6,70,{(width+40)*0.08}
      + TextView text="{title}" fontSize=50 smallestSize=22 color=#ffffff outlineWidth=0.14 outlineColor=#7b1850
          shadowColor=#7b1850
      + LocaleText_uGUI txtID={id}
  btn-close topright size=80,84 pos=-10,-36
    + ImageView sprite=btn-close
    + Button click={click}
