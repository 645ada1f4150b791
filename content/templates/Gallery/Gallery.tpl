# Shows other templates, for those who make them.
Gallery
  + Canvas match=0.5
  + Gallery
  back pos=0,0,900 stretch
    + ImageView color=#5f7fa8
  title topwide size=0,60 pos=0,-34
    + TextView fontSize=26 minFontSize=12 outlineWidth=0.12 outlineColor=#20324d
  area stretch margin=10,64,10,10
