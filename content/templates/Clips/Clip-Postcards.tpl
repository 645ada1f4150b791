# Greetings from five lands of the road. Fifteen seconds.
Clip-Postcards stretch
  back center
    + Backdrop picture=bg-menu
  repeat i=1..5
    card{i} center size=580,400 pos=0,900 angle={i*6-18}
      + PreparedTween kind=AnchorMove to=0,30,0 time=0.6 delay={i*2.4-2.1} ease=OutBack autoPlay ignoreTimeScale
      paper stretch
        + ImageView sprite=window-panel takesTouches=false
      land center size=540,278 pos=0,38
        + ImageView sprite=bg-map-{i}-L takesTouches=false
      words bottomwide size=-50,70 pos=0,50
        + TextView fontSize=38 smallestSize=20 color=#8a2a5c
        + LocaleText_uGUI txtID=clip_land{i}
  use Clips/Actor name=girl sprite=girl-joy from=13 x=170 y=-190 w=230 h=330
