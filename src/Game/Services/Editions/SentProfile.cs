using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads a player's row that comes as names and texts, for editions of the game that ask a server of the makers for it.
/// This one reads it from the cloud's table.
/// </summary>
internal static class SentProfile
{
    private static readonly string[] Texts =
    [
        ProfileColumn.PlayerId,
        ProfileColumn.SocialId,
        ProfileColumn.UserType,
        ProfileColumn.SellType,
        ProfileColumn.Email,
        ProfileColumn.FirstPlayingDay,
    ];

    private static readonly string[] Numbers =
    [
        ProfileColumn.LastUnlockedLevel,
        ProfileColumn.Coins,
        ProfileColumn.FreeCoins,
        ProfileColumn.BoughtCoins,
        ProfileColumn.SpentCoins,
        ProfileColumn.ShopVisits,
        ProfileColumn.PurchaseCount,
        ProfileColumn.RescueCount,
        ProfileColumn.MultiRescueCount,
        ProfileColumn.GrantedCoins,
    ];

    /// <param name="profile">Keeps its own values where nothing was sent.</param>
    /// <param name="columns">Other columns than those above are left out.</param>
    internal static void Fill(ProfileRow profile, IEnumerable<(string Name, string Text)> columns)
    {
        var row = new Row();
        foreach (var (name, text) in columns)
        {
            if (Texts.Contains(name))
                row[name] = text;
            else if (Numbers.Contains(name))
                row[name] = text.ToIntOrDefault(0);
        }

        RowMapper.Fill(profile, row);
    }
}
