# The count on a sweet. The code names it, puts it in place and colours its outline.
EasyFontContainer2 layer=8
  + TextView text=+0 fontSize=0.7 outlineWidth=0.14 outlineColor=#5a2c00
