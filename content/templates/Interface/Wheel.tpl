# A wheel of eight sectors. Sector n comes under the pointer when the wheel has turned clockwise n-1 eighths.
with a=+1 b=+1 c=+1 d=+1 e=+1 f=+1 g=+1 h=+1
Wheel center size=500,506
  + ImageView sprite=wheel keepAspect takesTouches=false
  use Interface/WheelSector name=1 text={a} turn=0
  use Interface/WheelSector name=2 text={b} turn=45
  use Interface/WheelSector name=3 text={c} turn=90
  use Interface/WheelSector name=4 text={d} turn=135
  use Interface/WheelSector name=5 text={e} turn=180
  use Interface/WheelSector name=6 text={f} turn=225
  use Interface/WheelSector name=7 text={g} turn=270
  use Interface/WheelSector name=8 text={h} turn=315
  Dots center size=1,1
    repeat n=1..8
      {n} center size=1,1 angle={n*45-22.5}
        light center size=26,26 pos=0,226
          + ImageView sprite=star-small keepAspect takesTouches=false
          + PreparedTween id=Light kind=PunchScale to=0.8,0.8,0 time=0.8 delay={n*0.06}
