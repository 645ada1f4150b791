# A little window that is upright and wide in turn, with four sweets.
use Gallery/LittleWindow
  repeat sweet=1..4
    {sweet} size=34,34
      + ImageView sprite=Candy_{sweet} keepAspect
