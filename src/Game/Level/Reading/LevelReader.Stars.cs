using System.Globalization;
using System.Numerics;
using System.Xml;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The scores of the three stars and their marks on the bar; what extra sweets give; where the first cell stands.</summary>
public partial class LevelReader
{
    private const float BarWidth = 177;
    private const float BarLeft = -87;
    private const float MarkHeight = -2.5f;

    private static readonly int[] DefaultStars = [10000, 30000, 50000];

    /// <summary>
    /// What the document of a level of the road says, for those who play too. It is read on a worker: nothing here looks at the scene or at the
    /// player's files.
    /// </summary>
    /// <param name="added">Where episodes lie that came after release.</param>
    public static IReadOnlyList<int> StarScores(int level, IObjectStore added)
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"Level-{level}.xml");
        try
        {
            var text = Resources.Exists("levels/" + name) ? Resources.Text("levels/" + name) : ReadAdded();
            if (text is not null && new LevelDocument(DocumentStorage.Parse(text)).Scores("Star") is { Count: 3 } stars) return Complete([.. stars]);
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or NotDoneException)
        {
            Log.Warn($"{name}: {e.Message}");
        }

        return DefaultStars;

        string? ReadAdded()
        {
            var land = AddedEpisodes.BucketOf((level - 1) / UserProfile.LevelsPerEpisode + 1);
            if (added.Read(land, name).GetAwaiter().GetResult() is not { } bytes) return null;
            using var text = new StreamReader(new MemoryStream(bytes));
            return text.ReadToEnd();
        }
    }

    /// <summary>A 0 stands for the usual score.</summary>
    internal static int[] Complete(int[] stars)
    {
        for (var i = 0; i < stars.Length; i++)
            if (stars[i] == 0) stars[i] = DefaultStars[i];
        return stars;
    }

    private void SetStars()
    {
        foreach (var (star, place) in Board.Score.PlaceMarks().Index())
        {
            var mark = Screen.StarPanel == null ? null : Screen.StarPanel.Find("star-panel-" + (star + 1));
            if (mark != null) mark.AnchoredPosition = new Vector2(place * BarWidth / 100 + BarLeft, MarkHeight);
        }

        Board.CellMaker.StartFirstRow(Board.Grid.ColumnCount, Board.Grid.RowCount);
    }
}
