# What a lesson says, in the words of the confectioner. Its hand moves to the sweet that it shows. She stands as beside the level: only her words grow.
# Its size stands in content/levels/LESSONS.md, too.
HelpBox1 center size=600,200 layer=9
  + LessonTextBox handDownSprite=hand-press
  + GroupAlpha
  + PreparedTween kind=Fade amount=0 isFrom time=0.2 autoPlay
  girl left size=152,220 pos=66,-16
    + ImageView sprite=girl takesTouches=false
  box anchors=0,0,1,1 margin=150,10,0,14 pivot=-0.06,0.52
    + PreparedTween kind=Scale to=0.7,0.7,1 isFrom time=0.35 ease=OutBack autoPlay
    + ImageView sprite=speech-box takesTouches=false
  tag left size=48,44 pos=138,6 angle=-90
    + ImageView sprite=speech-tail takesTouches=false
  HelpText anchors=0,0,1,1 margin=176,24,26,34 pivot=-0.13,0.51
    + PreparedTween kind=Scale to=0.7,0.7,1 isFrom time=0.35 ease=OutBack autoPlay
    + TextView fontSize=34 minFontSize=18 wrap color=#7a2a8a
  handParent inactive center size=112,150 pivot=0.28,0.96 scale=0.8
    + ImageView sprite=hand takesTouches=false
    hand anchors=0.28,0.96,0.28,0.96 size=112,150 pivot=0.28,0.96
      + ImageView sprite=hand-press enabled=false takesTouches=false
