# A land of the road, and greetings from there. n: its number, and when the card lands on the others.
with n=1 id=
Postcard center size=580,400 pos=0,900 angle={n*6-18}
  + PreparedTween kind=AnchorMove to=0,30,0 time=0.6 delay={n*2.4-2.1} ease=OutBack autoPlay ignoreTimeScale
  paper stretch
    + ImageView sprite=window-panel takesTouches=false
  land center size=540,278 pos=0,38
    + ImageView sprite=bg-map-{n}-L takesTouches=false
  words bottomwide size=-50,70 pos=0,50
    + TextView text="{id}" fontSize=38 smallestSize=20 color=#8a2a5c
    + LocaleText_uGUI txtID={id}
