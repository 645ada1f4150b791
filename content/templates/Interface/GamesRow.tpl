# Icons of other games side by side, as in the settings.
GamesRow size=456,70
  + SettingsGameStrip Content=view/content IconTemplate=icon
  view stretch margin=0,0,0,0
    + ClipArea
    + ScrollView content=content horizontal vertical=false
    content left pivot=0,0.5 size=456,64
      + HorizontalLayout spacing=10 align=MiddleLeft
      + ContentFit width
  use Interface/GameStripIcon name=icon size=62
