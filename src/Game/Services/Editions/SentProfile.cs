using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads a player's row as a server of the makers sends it to editions of the game on telephones. This edition reads
/// the row from the cloud itself, and calls nothing here.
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

    /// <param name="profile">Gets the values. It keeps its own where nothing was sent.</param>
    /// <param name="columns">Names and values. What is no number counts as 0.</param>
    internal static void Fill(ProfileRow profile, IReadOnlyList<(string Name, string Value)> columns)
    {
        var known = new Row();
        foreach (var (name, value) in columns)
        {
            if (Texts.Contains(name))
                known[name] = value;
            else if (Numbers.Contains(name))
                known[name] = value.ToIntOrDefault(0);
        }

        RowMapper.Fill(profile, known);
    }
}
