# The starter pack, for those who have never bought anything.
use Interface/OneSale component=StartupScreen id=txtOfferTitle
