# Says that the field beside it is not filled in as it should be.
FieldMark inactive size=40,40
  + ImageView sprite=cross-mark keepAspect takesTouches=false
