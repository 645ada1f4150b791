PowerBreakerSounds
  + SoundSet Clips=jawbreaker_power_breaker
