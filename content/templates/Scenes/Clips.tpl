# All clips, one after the other.
Clips
  + Canvas match=1
  + ClipDemo film=film
  use Clips/Film name=film
