# The wires of a cell break.
wire_candy_white_new layer=8
  + ParticleView effect="wire break"
