# A big worm in a cage, with up to 8 hearts once it is out.
Green_CageWormNew layer=8
  + BigWorm
  use Figures/BigWorm name=figure colour=green at=-0.1,0.08
  use Figures/Hearts name=hearts at=-0.1,-0.62
  use Figures/Hearts name=hearts2 at=-0.1,-0.46 from=4 to=7
  use Figures/Cage name=MainCage at=-0.1,0.08
  cage_worm_break inactive at=-0.1,0.08
    + ParticleView effect="open_close_cage_blast"
