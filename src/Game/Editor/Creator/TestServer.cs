using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A web server in the makers' own network with levels that are being tried. Its address is the build value "TestHost".
/// </summary>
public static class TestServer
{
    private static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>What windows say without an address, in place of an error for each level.</summary>
    public const string NoAddressMessage = "ERROR : no TestHost is set";

    private static string Host => BuildSettings.Instance.GetText("TestHost", "");

    public static bool HasAddress => Host.Length > 0;

    /// <summary>Names of the designers, which are also those of their folders.</summary>
    public static IReadOnlyList<string> Designers =>
        BuildSettings
            .Instance.GetText("TestDesigners", "")
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>The path of a level that a designer is trying.</summary>
    public static string PathOf(string designer, string level) =>
        $"/and-apk/Vexa/Match3Levels/creatorsTestingLevels/{Escape(designer)}/Levels/Level-{Escape(level)}.xml";

    /// <summary>A typed name must not lead to another folder: slashes are escaped, and ".." is cut off.</summary>
    public static string Escape(string name) => Uri.EscapeDataString(name.Trim('.'));

    /// <summary>The text behind a path of the server; null if there is none, or nobody answers.</summary>
    public static async Task<string?> Get(string path)
    {
        var host = Host;
        if (host.Length == 0)
            return null;
        try
        {
            // Most hosts are set by their names alone.
            if (!host.Contains("://", StringComparison.Ordinal))
                host = "http://" + host;
            return await Client.GetStringAsync(new Uri(host.TrimEnd('/') + path)).ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or UriFormatException)
        {
            Log.Info($"Test server: {path}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// Like <see cref="Get"/>, but holds up the whole program until there is an answer: the editor can't go on without
    /// a level.
    /// </summary>
    public static string? GetAndWait(string path) => Task.Run(() => Get(path)).GetAwaiter().GetResult();
}
