# A round button beside the map. text: what stands under it; empty leaves it out.
with sprite=btn-map click= text=
SideButton size=78,82
  + ImageView sprite={sprite}
  + Button click={click}
