namespace Pelloria.Platform;

/// <summary>
/// Where the makers' own server is, as the build says. If that is set, the game reaches the cloud's tables through it.
/// </summary>
/// <param name="Host">Its name; a whole address only for a stand-in on this machine.</param>
/// <param name="Secret">A text that only the server and the game know: by it the game proves that it is the one that
/// asks.</param>
public sealed record DataApiSettings(string Host, string Secret)
{
    /// <summary>The server's folder for this game.</summary>
    private const string Folder = "/vovavazu/talapi/";

    public bool IsSet => Host.Length > 0;

    /// <summary>
    /// The address of the server's folder. Throws a <see cref="RequestFailedException"/> if the build names no safe
    /// one: players' ids and rows travel over a safe connection only.
    /// </summary>
    internal Uri RequireAddress()
    {
        var isWholeAddress = Host.Contains("://", StringComparison.Ordinal);
        var text = isWholeAddress ? Host : "https://" + Host;
        if (!Uri.TryCreate(text, UriKind.Absolute, out var address) || !IsSafe(address))
            throw new RequestFailedException(Outcome.Refused, "no address of the data service that could be called");
        // Takes the place of any path that the address has.
        return new Uri(address, Folder);
    }

    private static bool IsSafe(Uri address) => address.Scheme == Uri.UriSchemeHttps || address.IsLoopback;
}
