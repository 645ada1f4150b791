# One of the seven pictures of a land. Its colour is there before the picture is. The sides are for wide windows.
with land=1 i=1 ground=#98dd55
Ground size=1040,640
  + ImageView color={ground} takesTouches=false
  mid center size=640,640
    + ImageView sprite=country-{land}-{i}-mid takesTouches=false
  left left size=200,640 pos=100,0 inactive
    + ImageView sprite=country-{land}-{i}-left takesTouches=false
  right right size=200,640 pos=-100,0 inactive
    + ImageView sprite=country-{land}-{i}-right takesTouches=false
