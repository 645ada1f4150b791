# The season's sale, which opens by itself.
use Interface/OneSale component=ThemeSale_Single id=txt_saleTitle
