HoneyBeeSounds
  + SoundSet Clips=bee_jar_count_decrease,bee_jar_break,making_honeycomb,bee_free,Bee_trail
