# The ten levels come back, harder.
use Interface/Rematch
