using System.Text.RegularExpressions;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>A level that is opened and saved without a change plays the same.</summary>
public sealed partial class RoundTripTests : EditorTest
{
    /// <summary>
    /// They say something about things that they don't have, or leave to chance what the editor always writes.
    /// </summary>
    private static readonly string[] Odd =
    [
        "time",
        "creatures",
        "orders",
        "rings-worms-and-cones",
        "candy-row-ids",
        "object-counts",
        "from-the-top",
        "powers-and-surprises",
        "colour-table",
    ];

    public static TheoryData<string> Levels =>
    [
        .. Directory.GetFiles(SampleLevelTests.Folder, "*.xml").Concat(Directory.GetFiles(ContentFolder.At("levels"), "*.xml"))
            .Where(path => !Odd.Contains(Path.GetFileNameWithoutExtension(path)) && IsInSample(Path.GetFileNameWithoutExtension(path)))
            .Select(path => Path.GetRelativePath(SampleLevelTests.Folder, path)).Order(StringComparer.Ordinal),
    ];

    /// <summary>
    /// The easier forms differ in one number, and the levels after the first hundreds in their places; every twentieth
    /// is made by hand. ALL_LEVELS=1 takes all.
    /// </summary>
    private static bool IsInSample(string name) =>
        !name.Contains("_SPL", StringComparison.Ordinal)
        && (
            !int.TryParse(name.Replace("Level-", "", StringComparison.Ordinal), out var number)
            || number <= 60
            || number % 13 == 1
            || number % 20 == 0
            || Environment.GetEnvironmentVariable("ALL_LEVELS") == "1"
        );

    [Theory]
    [MemberData(nameof(Levels))]
    public void Saved_level_reads_the_same(string file)
    {
        var source = Path.Combine(SampleLevelTests.Folder, file);
        var before = LevelScene.Dump(source);
        BeginAnew();
        File.Copy(source, FileOf("1"));
        Open("1").SaveLevel();
        Assert.Empty(Editor.LoadFault);
        BeginAnew();
        // What counters and bad bugs leave behind is only saved with one of them.
        if (!File.ReadAllText(FileOf("1")).Contains("NegBugSurprise"))
            before = Needless().Replace(before, "");
        // Where nothing is asked for, points are.
        var asksNothing = !before.Split('\n').Any(line => line.Contains("objectives = ") && line.Contains("True"));
        var after = LevelScene.Dump(FileOf("1"));
        // Wrappers from the top bring the interval of bad bugs, which are not there.
        if (!before.Contains("badBugInterval"))
            after = after.Replace("  badBugInterval = 1\n", "");
        var (old, now) = (Lines(before, asksNothing), Lines(after, asksNothing));
        Assert.True(
            old.SequenceEqual(now),
            string.Join(
                "\n",
                old.Except(now).Select(line => "- " + line).Concat(now.Except(old).Select(line => "+ " + line))
            )
        );
    }

    [Fact]
    public void Everything_that_enters_from_the_top_is_saved()
    {
        var ids = Enumerable.Range(0, EditorLevel.FromTopSlots).Where(id => FromTopKind.Of(id) is not null).ToArray();
        string Each(int value) => string.Join(',', ids.Select(_ => value));
        File.WriteAllText(
            FileOf("1"),
            $"""
            <Level><NoOfColors>5</NoOfColors><Star>1,2,3</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves><Objectives>False,True,False</Objectives>
            <FromTop><No>{string.Join(',', ids)}</No><Counts>{Each(4)}</Counts><Interval>{Each(
                3
            )}</Interval><Counter>{Each(2)}</Counter><Column>{Each(1)}</Column></FromTop>
            <Block><BlockTag>43,43,43,43</BlockTag><BlockTag>43,43,43,43</BlockTag></Block></Level>
            """
        );
        Open("1").SaveLevel();
        var saved = XDocument.Load(FileOf("1")).Root!.Element("FromTop")!;
        Assert.Equal(string.Join(',', ids), saved.Element("No")!.Value);
        Assert.Equal(Each(4), saved.Element("Counts")!.Value);
        Assert.Equal(Each(3), saved.Element("Interval")!.Value);
    }

    /// <summary>Without what the file's name decides, and what may be written or left out.</summary>
    private static string[] Lines(string dump, bool asksNothing) =>
    [
        .. dump.Split('\n').Where(line => !line.StartsWith("level ", StringComparison.Ordinal) && !line.Contains("LevelName"))
            .Where(line => !asksNothing || !(line.Contains("objectives = ") || line.Contains("targetScore = ")))
            .Select(line => line.Contains("idCounts = ") ? Nothing().Replace(line, "").TrimEnd(',', ' ')
                : line.Contains("objectives = ") ? line.Replace(", False", "")
                : line.Contains("topCounters", StringComparison.OrdinalIgnoreCase) ? line.Replace("[0", "[1").Replace(", 0", ", 1") : line)
            .Where(line => !line.EndsWith("idCounts =", StringComparison.Ordinal)),
    ];

    [GeneratedRegex(@"^ *badBugSurprise.*\n", RegexOptions.Multiline)]
    private static partial Regex Needless();

    /// <summary>Cells on which nothing stands need not be written.</summary>
    [GeneratedRegex(@"\b0: \d+(, )?")]
    private static partial Regex Nothing();
}
