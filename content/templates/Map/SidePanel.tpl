# Tabs at the right edge of a wide map; what they open slides in beside the road.
SidePanel right size=2,2
  + RightSidePanel shade=back
  + SortingGroup sortingOrder=60
  + PreparedTween id=0 kind=AnchorMove to=-548,0,0 time=0.35 ease=OutBack
  # RightSidePanel.SlideTime has to be longer.
  + PreparedTween id=1 kind=AnchorMove to=0,0,0 time=0.3 ease=InSine
  + PreparedTween id=2 kind=AnchorMove to=0,0,0 time=0.01
  use Interface/Shade name=back inactive
    # It goes and comes again as the tab changes: no fade may show that.
    ~ ImageView color=#ffffff
    ~ WindowShade enabled=false
    + Button click=ClosePanel pressedLook=false
  btn-panel size=96,180 pos=-44,0
    + ImageView sprite=row-panel
    + VerticalLayout align=MiddleCenter spacing=6
    + SidePanelTabs settingsTab=btn-settings mapTab=btn-map inboxTab=btn-inbox messageCount=btn-inbox/count/txt-count openPicture=window-panel-pink closedPicture=window-panel
    use Map/SideTab name=btn-settings tab=settings sprite=btn-settings
    use Map/SideTab name=btn-map tab=map sprite=btn-map
    use Map/SideTab name=btn-inbox tab=inbox sprite=btn-mail
      use Interface/CountMark name=count tone=red pos=-24,16
  btn-home size=78,82 pos=-44,-196
    + ImageView sprite=btn-exit
    + Button click=OnHomeButtonPressed
  hosted size=560,881 pos=276,-10
