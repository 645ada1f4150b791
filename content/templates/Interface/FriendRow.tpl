# Somebody in a list, with a box to tick. text: the name of its text.
with text=Text-name width=488 room=0
FriendRow inactive size={width},68
  + ImageView sprite=row-panel
  + Toggle mark=tick/img-checkmark change=OnTick
  Friend-image left size=56,56 pos=44,2
    Image-Frame stretch
      Image-Profilepic stretch
        + ImageView sprite=avatar keepAspect takesTouches=false
  {text} stretch margin=84,4,{60+room},8
    + TextView fontSize=29 minFontSize=20 color=#8a2a5c align=Left richText=false
  tick right size=42,42 pos=-34,2
    + ImageView sprite=tick-box takesTouches=false
    img-checkmark inactive size=36,36
      + ImageView sprite=cheak-mark takesTouches=false
