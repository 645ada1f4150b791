# A choice from a list. Code sets its Options; change is called with the number of the chosen one.
with change= width=496 height=64 list=300 font=30
DropDown size={width},{height}
  + ImageView sprite=input-field
  + DropDown caption=caption list=list row=list/view/content/row change={change} pressedLook=false
  caption stretch margin=24,4,64,6
    + TextView fontSize={font} minFontSize=14 color=#5a3a78 align=Left
  arrow right size=32,22 pos=-36,2
    + ImageView sprite=arrow-down keepAspect takesTouches=false
  list bottom inactive pivot=0.5,1 size={width},{list} pos=0,-4
    + SortingGroup sortingOrder=200
    + ImageView sprite=row-panel
    view stretch margin=8,10,8,14
      + ClipArea
      + ScrollView content=content
      content topwide pivot=0.5,1 size=0,100
        + VerticalLayout controlWidth expandWidth
        + ContentFit height
        row size=100,58
          + ImageView color=#ffffff00
          + Button
          label stretch margin=18,2,18,4
            + TextView fontSize={font} minFontSize=14 color=#8a2a5c align=Left
