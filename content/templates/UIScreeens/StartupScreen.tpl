# The starter pack, for those who have never bought anything.
use Interface/OneSale component=StarterPackScreen id=txtOfferTitle
