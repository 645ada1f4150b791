/*
 * Holds the plan and the written level files to the workshop's rules. The first test works out the
 * outlines from the plan and the shapes, without reading a level file. The other two read the
 * level folder, where each number has a normal file and an easier one ending in "_SPL".
 */
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>What the workshop promises of every level in its plan, and of what it has written.</summary>
public sealed class LevelWorkshopTests
{
    /// <summary>
    /// An outline may not return among the next 40 levels, so the earliest repeat is 41 levels on.
    /// </summary>
    private const int Distance = 40;

    private static readonly string Home = Path.Combine(ContentFolder.Root, "..", "tools", "LevelWorkshop");
    private static readonly List<PlannedLevel> Plan = PlannedLevel.ReadAll(Path.Combine(Home, "plan.txt"));

    [Fact]
    public void Boards_are_mirrored_hang_together_and_do_not_return_soon()
    {
        var outlines = Outlines.Of(Plan, Path.Combine(Home, "shapes.txt"), seed: 1);
        // The numbers of the plan must rise by one without a gap, as outlines and levels are
        // matched by position below.
        Assert.Equal(Plan.ConvertAll(level => level.Number), Enumerable.Range(Plan[0].Number, Plan.Count));
        for (var i = 0; i < outlines.Count; i++)
        {
            var outline = outlines[i];
            Assert.True(outline.IsPlayable && outline.Cells.All(cell => outline.Cells.Contains(outline.Mirrored(cell))), $"Level {Plan[i].Number}: {outline.Name}");
            Assert.DoesNotContain(outlines.Skip(i + 1).Take(Distance), other => other.Name == outline.Name);
        }
    }

    [Fact]
    public void An_easier_form_has_the_same_board_and_more_moves()
    {
        List<string> wrong = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "*_SPL.xml"))
        {
            var (level, easier) = (XElement.Load(file.Replace("_SPL", "", StringComparison.Ordinal)), XElement.Load(file));
            // Takes the limits out of both documents, so it must run before the comparison, which
            // then covers everything else.
            var (moves, more) = (TakeLimit(level), TakeLimit(easier));
            if (more <= moves || !XNode.DeepEquals(level, easier)) wrong.Add($"{Path.GetFileName(file)}: {more} after {moves}");
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void No_number_is_empty()
    {
        // The pattern finds both files of a level, hence the half. If one pair of 40 is missing,
        // 39 numbers are checked, and the gap among them is found.
        var levels = Directory.GetFiles(ContentFolder.At("levels"), "Level-*.xml").Length / 2;
        Assert.All(Enumerable.Range(1, levels), number =>
            Assert.True(File.Exists(ContentFolder.At($"levels/Level-{number}.xml")) && File.Exists(ContentFolder.At($"levels/Level-{number}_SPL.xml")), $"Level {number} is missing"));
    }

    private static int TakeLimit(XElement level)
    {
        // A level is limited by moves or, failing that, by time. The element is removed from the
        // caller's document, but its value can still be read.
        var limit = level.Element("NoOfMoves") ?? level.Element("TotalTime")!;
        limit.Remove();
        return (int)limit;
    }
}
