# Ends a lesson; says OK where the lesson only tells something.
# Its size stands in content/levels/LESSONS.md, too.
btnSkip center size=240,72 layer=9
  + HitArea size=260,92
  + ImageView sprite=small-button-green takesTouches=false
  + PreparedTween kind=Scale to=0,0,1 isFrom time=0.25 ease=OutBack autoPlay
  btnTxt stretch margin=20,4,20,14
    + TextView text=Skip fontSize=34 minFontSize=16 color=#ffffff outlineWidth=0.14 outlineColor=#1d6b2a
    + LocaleLabel textId=txt_skip
