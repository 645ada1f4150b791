# The bad bug. had-11 is its everyday face, UpperPart_laugh the laughing one; the lamp is green (bulb1) while it is
# unhurt, red (bulb2) after a hit. It is dizzy then, too, and has a plaster. sleepHit and awakHit flash over the face.
NegativeBug
  + StateAnimator animations=negativeBug
  left at=-0.221,-0.063
    + SpriteView sprite=devil-wing
  right at=0.221,-0.063
    + SpriteView sprite=devil-wing flipX
  body at=0,-0.032
    + SpriteView sprite=devil-body
  had-11
    use Figures/Eyes name=eyes at=0,0.01 gap=0.095 size=0.9
    brows at=0,0.1
      + SpriteView sprite=devil-brows
    mouth at=0,-0.165
      + SpriteView sprite=mouth-fangs
  UpperPart_laugh inactive
    use Figures/Eyes name=eyes at=0,0.01 gap=0.095 size=0.9
    brows at=0,0.12 scale=1,-1
      + SpriteView sprite=devil-brows
    mouth at=0,-0.17
      + SpriteView sprite=mouth-fangs-laugh
  bulb1 at=0,0.2
    + SpriteView sprite=devil-lamp color=#7dff6a
  bulb2 inactive at=0,0.2
    + SpriteView sprite=fx_glow color=#ff4a3a size=0.36,0.36
    lamp
      + SpriteView sprite=devil-lamp color=#ff5a4a
    use Figures/Eyes name=eyes at=0,-0.19 gap=0.1 size=1.05
      pupils
        left
          ~ SpriteView sprite=eye-spiral
        right
          ~ SpriteView sprite=eye-spiral
    plaster at=-0.14,-0.06
      + SpriteView sprite=plaster
  sleepHit at=0,-0.047
    + SpriteView sprite=devil-hurt color=#ffffff00
  awakHit at=0,-0.047
    + SpriteView sprite=devil-hurt color=#ffffff00
  "negative Zzz" inactive at=0.25,0.25
    + SpriteView sprite=devil-zzz
