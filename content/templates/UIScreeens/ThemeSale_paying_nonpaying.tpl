# The season's sale, opened by the player.
use Interface/TwoSales component=ThemeSale_paying_nonpaying
