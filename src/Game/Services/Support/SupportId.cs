using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns a player's id, with which one could log in, into another one that they may tell to others. Support finds them
/// by it, so these rules must never change. Only the ending differs from device to device.
/// </summary>
public static class SupportId
{
    /// <summary>Settings key: the random ending of this player's support id.</summary>
    private const string EndingKey = "EncryptedUIDExtra";

    private const string Letters = "abcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>
    /// The ending of ids from the region "us-west-2" is one letter longer than that of all others. So support can tell
    /// in which cloud to look for the player.
    /// </summary>
    private const string WesternRegion = "us-west-2";

    private const int WesternEndingLength = 5,
        DefaultEndingLength = 4;

    /// <summary>
    /// Each letter is replaced by another one. The factor has no divisor in common with the number of letters, so that
    /// no two become the same.
    /// </summary>
    private const int Factor = 5,
        Offset = 7;

    /// <param name="playerId">Such as "us-west-2:1a2b-3c4d": a region of the cloud, and what is secret.</param>
    /// <returns>The secret part backwards, a random ending, and all letters replaced. An id without a region stays as
    /// it is.</returns>
    public static string Of(string playerId)
    {
        var parts = playerId.Split(':');
        if (parts.Length == 1)
            return playerId;
        var (region, secret) = (parts[0], string.Concat(parts[1..]));
        var backwards = string.Concat(secret.Reverse());
        var endingLength = region == WesternRegion ? WesternEndingLength : DefaultEndingLength;
        var ending = GetOrMakeEnding()[..endingLength];
        return string.Concat($"{backwards}-{ending}".Select(Replace));
    }

    private static string GetOrMakeEnding()
    {
        var stored = Settings.GetText(EndingKey);
        if (stored.Length >= WesternEndingLength)
            return stored;
        var made = Random.Shared.GetString(Letters, WesternEndingLength);
        Settings.SetText(EndingKey, made);
        return made;
    }

    private static char Replace(char letter) =>
        Letters.IndexOf(letter) is >= 0 and var at ? Letters[(at * Factor + Offset) % Letters.Length] : letter;
}
