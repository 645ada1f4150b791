# A round button beside the map. side: -1 if it stands at the left edge, and can slide in from there; 1 for the right one.
with sprite=btn-map click= side=-1
SideButton size=78,82
  repeat id=EPI-0,EPI-0-L
    + PreparedTween id={id} kind=AnchorMove to={side*200},0 isRelative isFrom time=0.5 ease=OutBack
  + ImageView sprite={sprite}
  + Button click={click}
