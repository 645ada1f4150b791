# A word of praise in letters, for languages without a drawn one. Both layers have the same text.
WrittenWord center size=540,240
  + TextView fontSize=150 minFontSize=40 outlineWidth=0.2 outlineColor=#7c1f6b shadowColor=#551052 shadowOffset=0,-0.08
  letters stretch pos=0,0,-0.1
    + TextView fontSize=150 minFontSize=40 outlineWidth=0.1 outlineColor=#fff3e2
