# The gear of the map, and the buttons that come out of it.
QuickPanel size=78,82
  + SettingsPanel SettingContent=Settings-Content Shade=Shade
  + SortingGroup sortingOrder=50
  use Interface/Shade inactive
    + Button click=OnMainButton pressedLook=false
  Settings-Content inactive top pivot=0.5,1 size=84,270 pos=0,-92
    + PreparedTween id=0 kind=Scale to=1,0,1 isFrom time=0.25 ease=OutBack
    # SettingsPanel.CloseTime has to be longer.
    + PreparedTween id=1 kind=Scale to=1,0,1 time=0.2 ease=InBack
    btn-settings top size=78,82 pos=0,-42
      + ImageView sprite=btn-settings
      + Button click=OnSettingsButtonPressed
    btn-help top size=78,82 pos=0,-134
      + ImageView sprite=btn-help
      + Button click=OnHelpButtonPressed
    btn-exit top size=78,82 pos=0,-226
      + ImageView sprite=btn-exit
      + Button click=OnExitButtonPressed
  btn-settings-main stretch
    + Button click=OnMainButton
    Image stretch
      + ImageView sprite=btn-settings
