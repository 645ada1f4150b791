# All clips, one after the other; each takes fifteen seconds.
Clips
  + Canvas match=1
  + ClipDemo film=film
  use Clips/Film name=film
