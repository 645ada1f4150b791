using System.Globalization;
using System.Xml;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds the scores at which a level of the road gives its three stars. The game invents other players with them, on a
/// thread of its own. So nothing here may look at the scene or at the player's files.
/// </summary>
internal static class RoadStarScores
{
    /// <summary>
    /// The scores of levels that say nothing of their own. The page of content/levels and WorldOptions have them, too.
    /// </summary>
    private static readonly int[] DefaultScores = [10000, 30000, 50000];

    /// <param name="added">The store with the episodes that were added after the release.</param>
    internal static IReadOnlyList<int> Of(int level, IObjectStore added)
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"Level-{level}.xml");
        try
        {
            var text = Resources.Exists("levels/" + name)
                ? Resources.ReadText("levels/" + name)
                : ReadAddedLevel(level, name, added);
            if (text is null)
                return DefaultScores;
            var scores = new LevelDocument(DocumentStorage.Parse(text)).GetScores("Star");
            return scores.Count == DefaultScores.Length ? FillWithDefaults(scores) : DefaultScores;
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or RequestFailedException)
        {
            Log.Warn($"{name}: {e.Message}");
            return DefaultScores;
        }
    }

    /// <summary>The same three scores, with the usual one in place of each 0.</summary>
    internal static int[] FillWithDefaults(IReadOnlyList<int> scores) =>
        [.. scores.Select((score, star) => score == 0 ? DefaultScores[star] : score)];

    private static string? ReadAddedLevel(int level, string file, IObjectStore added)
    {
        var episode = (level - 1) / UserProfile.LevelsPerEpisode + 1;
        // This thread may wait for the file: it is not the game's.
        if (added.Read(EpisodeFiles.CloudPath(episode), file).GetAwaiter().GetResult() is not { } bytes)
            return null;
        using var text = new StreamReader(new MemoryStream(bytes));
        return text.ReadToEnd();
    }
}
