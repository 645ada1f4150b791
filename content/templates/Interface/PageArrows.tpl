# To the next page of a catalogue, and back.
with width=400 size=60
PageArrows size={width},{size}
  Previous left size={size},{size} pos={size/2},0
    + Button click=OnPreviousClick
    Image stretch scale=-1,1,1
      + ImageView sprite=page-arrow
  Next right size={size},{size} pos={size/-2},0
    + Button click=OnNextClick
    Image stretch
      + ImageView sprite=page-arrow
