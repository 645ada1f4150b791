namespace Pelloria.Game;

/// <summary>Shortens a player's id for people to read, in lists of tournaments and in order numbers.</summary>
public static class ShortPlayerId
{
    /// <summary>Every real id is far longer. One that is even shorter than this is damaged.</summary>
    private const int ShortestId = 15;

    /// <param name="playerId">Such as "eu-west-1:1a2b3c4d-1a2b-1a2b-b7c8-0123456789ab".</param>
    /// <returns>The last two parts, here "b7c8-0123456789ab". Empty for an id without a region before ":".</returns>
    public static string Shorten(string playerId)
    {
        var colon = playerId.IndexOf(':');
        if (playerId.Length < ShortestId || colon < 0)
            return "";
        var parts = playerId[(colon + 1)..].Split('-');
        return string.Join('-', parts.TakeLast(2));
    }
}
