# The music while a won level is celebrated.
levelCompleteLoop
  + SoundSource clip=levelCompleteLoop loop autoPlay
