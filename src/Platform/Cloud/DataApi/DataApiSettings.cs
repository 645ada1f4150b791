namespace Pelloria.Platform;

/// <summary>
/// Where the makers' own server is, as the build says. If that is set, the game reaches the cloud's tables through it.
/// </summary>
/// <param name="Host">Its name; a whole address only for a stand-in on this machine.</param>
/// <param name="Text">Known only to the server and the game, which proves with it that it is the game that
/// asks.</param>
public sealed record DataApiSettings(string Host, string Text)
{
    private const string Path = "/vovavazu/talapi/";

    public bool IsSet => Host.Length > 0;

    /// <summary>Players' ids and rows travel over a safe connection only.</summary>
    internal Uri Base
    {
        get
        {
            var isWholeAddress = Host.Contains("://", StringComparison.Ordinal);
            var text = isWholeAddress ? Host : "https://" + Host;
            if (Uri.TryCreate(text, UriKind.Absolute, out var address))
            {
                var isSafe = address.Scheme == Uri.UriSchemeHttps || address.IsLoopback;
                if (isSafe)
                    return new Uri(address, Path);
            }

            throw new NotDoneException(Outcome.Refused, "no address of the data service that could be called");
        }
    }
}
