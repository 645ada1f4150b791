# The five levels come back, harder.
use Interface/Rematch
