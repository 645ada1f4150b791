# A frog on its spring. It stands a little above its cell.
Frog_Spring layer=8
  + FrogAnimation
  + StateAnimator animations=frog
  use Figures/Frog name=figure at=0,-0.2
