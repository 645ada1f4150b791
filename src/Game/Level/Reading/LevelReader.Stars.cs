using System.Globalization;
using System.Xml;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds the scores at which a level gives its three stars.
/// </summary>
public partial class LevelReader
{
    /// <summary>The scores of levels that say nothing of their own.</summary>
    private static readonly int[] DefaultStars = [10000, 30000, 50000];

    /// <summary>
    /// The scores of any level of the road. The game invents other players with them, on a thread of its own. So
    /// nothing here may look at the scene or at the player's files.
    /// </summary>
    /// <param name="added">The store with the episodes that were added after the release.</param>
    public static IReadOnlyList<int> StarScores(int level, IObjectStore added)
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"Level-{level}.xml");
        try
        {
            var text = Resources.Exists("levels/" + name)
                ? Resources.Text("levels/" + name)
                : ReadAddedLevel(level, name, added);
            if (text is not null && new LevelDocument(DocumentStorage.Parse(text)).Scores("Star") is { Count: 3 } stars)
                return Complete([.. stars]);
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or NotDoneException)
        {
            Log.Warn($"{name}: {e.Message}");
        }

        return DefaultStars;
    }

    private static string? ReadAddedLevel(int level, string file, IObjectStore added)
    {
        var episode = (level - 1) / UserProfile.LevelsPerEpisode + 1;
        // This thread may wait for the file: it is not the game's.
        if (added.Read(EpisodeFiles.CloudPath(episode), file).GetAwaiter().GetResult() is not { } bytes)
            return null;
        using var text = new StreamReader(new MemoryStream(bytes));
        return text.ReadToEnd();
    }

    /// <summary>Puts the usual score in place of each 0.</summary>
    internal static int[] Complete(int[] stars)
    {
        for (var i = 0; i < stars.Length; i++)
            if (stars[i] == 0)
                stars[i] = DefaultStars[i];
        return stars;
    }
}
