# The count of a party pack.
EasyFontContainer layer=8
  + TextView text=5 fontSize=0.32 outlineWidth=0.16 outlineColor=#5a1d6e
