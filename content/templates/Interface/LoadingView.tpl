# What is seen while a screen is made ready: the girl, or the treasure of a tournament. girl: which of her pictures.
with girl=girl
LoadingView stretch
  back stretch
    + ImageView
    + Backdrop picture=bg-menu
  logo top size=500,190 pos=0,-150
    + ImageView sprite=pelloria-logo
  img-girl center size=210,304 pos=0,-70 inactive
    + ImageView sprite={girl} keepAspect
  img_Event_5 center size=260,240 pos=0,-60 inactive
    + ImageView sprite=chest keepAspect
  img_Event_10 center size=260,240 pos=0,-60 inactive
    + ImageView sprite=chest-open keepAspect
  spinner bottom size=110,110 pos=0,130
    + ImageView sprite=spinner
    + PreparedTween kind=Turn amount=-360 wholeTurn time=1.2 loops=-1 autoPlay ease=Linear
