# A big worm in a cage, with up to 4 hearts once it is out.
Green_CageWorm layer=8
  + BigWorm
  use Figures/BigWorm name=figure colour=green at=-0.1,0.08
  use Figures/Hearts name=hearts at=-0.1,-0.62
  use Figures/Cage name=MainCage at=-0.1,0.08
  cage_worm_break inactive at=-0.1,0.08
    + ParticleView effect="open_close_cage_blast"
