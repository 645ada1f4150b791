# What is seen while a screen is made ready.
LoadingView stretch
  back stretch
    + ImageView
    + Backdrop picture=bg-menu
  logo top size=500,190 pos=0,-150
    + ImageView sprite=pelloria-logo
  spinner bottom size=110,110 pos=0,130
    + ImageView sprite=spinner
    + PreparedTween kind=Turn amount=-360 wholeTurn time=1.2 loops=-1 autoPlay ease=Linear
