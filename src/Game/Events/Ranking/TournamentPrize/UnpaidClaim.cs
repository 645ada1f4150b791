using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The prize of a ranked tournament that the player has asked the cloud for, and that has not been paid yet. It is
/// stored, so that a game that is closed before the answer can still pay it at the next start.
/// </summary>
/// <param name="key">The setting that holds the player, the tournament and the prize, such as
/// "ann 7 Coin_50,HammerPower_1".</param>
internal sealed class UnpaidClaim(string key)
{
    public void Store(int tournamentId, string prize) =>
        Settings.SetText(
            key,
            string.Create(CultureInfo.InvariantCulture, $"{UserProfile.PlayerId} {tournamentId} {prize}")
        );

    /// <summary>Deletes the claim, so that it is paid once at most.</summary>
    /// <returns>What the present player has asked for in this tournament; null if nothing.</returns>
    public string? Remove(int tournamentId)
    {
        if (Settings.GetText(key).Split(' ', 3) is not [var player, var tournament, var prize])
            return null;
        // A login gives the player another id. KnownRows has all that they have had here.
        var isOwn = KnownRows.Current.Has(player);
        if (!isOwn || tournament.ToIntOrDefault(0) != tournamentId)
            return null;
        Settings.Delete(key);
        return prize;
    }
}
