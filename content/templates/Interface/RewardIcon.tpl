# One kind of reward with its number. Its name is the kind's.
with sprite=gift size=104
RewardIcon inactive size={size},{size*1.16}
  Image stretch
    + ImageView sprite=stage-card takesTouches=false
    Image center size={size*0.7},{size*0.7} pos=0,{size*0.13}
      + ImageView sprite={sprite} keepAspect takesTouches=false
    Text bottom size={size-12},{size*0.36} pos=0,{size*0.23}
      + TextView text=1 fontSize={size*0.33} minFontSize=16 color=#4c1d95
