using System.Text.RegularExpressions;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// A level that is opened in the editor and saved without a change plays the same. To see that, the game reads the
/// level before and after, and writes down all that it has read ("dump").
/// </summary>
public sealed partial class RoundTripTests : EditorTest
{
    /// <summary>
    /// Sample levels that the editor would change. They say something about things that they don't have, or leave to
    /// chance what the editor always writes.
    /// </summary>
    private static readonly string[] LeftOut =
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
            .Where(path => !LeftOut.Contains(Path.GetFileNameWithoutExtension(path)) && IsInSample(Path.GetFileNameWithoutExtension(path)))
            .Select(path => Path.GetRelativePath(SampleLevelTests.Folder, path)).Order(StringComparer.Ordinal),
    ];

    /// <summary>
    /// The first levels, those made by hand (every twentieth), and some of the others. ALL_LEVELS=1 takes all but the
    /// easier forms ("_SPL"), which differ from their levels in one number only.
    /// </summary>
    private static bool IsInSample(string name)
    {
        const int firstLevels = 60,
            stepOfHandmade = 20,
            stepOfOthers = 13;
        if (name.Contains("_SPL", StringComparison.Ordinal))
            return false;
        if (Environment.GetEnvironmentVariable("ALL_LEVELS") == "1")
            return true;
        var isNumbered = int.TryParse(name.Replace("Level-", "", StringComparison.Ordinal), out var number);
        return !isNumbered || number <= firstLevels || number % stepOfHandmade == 0 || number % stepOfOthers == 1;
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Saved_level_reads_the_same(string file)
    {
        var source = Path.Combine(SampleLevelTests.Folder, file);
        var before = LevelTrial.Dump(source);

        BeginAnew();
        File.Copy(source, FileOf("1"));
        Open("1").Saver.Save();
        Assert.Null(Editor.Session.ReadError);

        BeginAnew();
        var after = LevelTrial.Dump(FileOf("1"));

        var mayDiffer = FindLinesThatMayDiffer(before, savedText: File.ReadAllText(FileOf("1")));
        var old = LinesToCompare(before, mayDiffer);
        var now = LinesToCompare(after, mayDiffer);
        var gone = old.Except(now).Select(line => "- " + line);
        var added = now.Except(old).Select(line => "+ " + line);
        Assert.True(old.SequenceEqual(now), string.Join("\n", gone.Concat(added)));
    }

    [Fact]
    public void Everything_that_enters_from_the_top_is_saved()
    {
        var ids = Enumerable.Range(0, EditorLevel.FromTopIdCount).Where(id => FromTopKind.Of(id) is not null).ToArray();
        var (counts, intervals, counters, columns) = (ForEach(4), ForEach(3), ForEach(2), ForEach(1));
        File.WriteAllText(
            FileOf("1"),
            $"""
            <Level>
              <NoOfColors>5</NoOfColors><Star>1,2,3</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves>
              <Objectives>False,True,False</Objectives>
              <FromTop>
                <No>{string.Join(',', ids)}</No><Counts>{counts}</Counts><Interval>{intervals}</Interval>
                <Counter>{counters}</Counter><Column>{columns}</Column>
              </FromTop>
              <Block><BlockTag>43,43,43,43</BlockTag><BlockTag>43,43,43,43</BlockTag></Block>
            </Level>
            """
        );
        Open("1").Saver.Save();
        var saved = XDocument.Load(FileOf("1")).Root!.Element("FromTop")!;
        Assert.Equal(string.Join(',', ids), saved.Element("No")!.Value);
        Assert.Equal(counts, saved.Element("Counts")!.Value);
        Assert.Equal(intervals, saved.Element("Interval")!.Value);

        string ForEach(int value) => string.Join(',', ids.Select(_ => value));
    }

    private const string Objectives = "objectives = ",
        CountsOfThings = "contents =";

    /// <summary>
    /// Whole lines of a dump that may be there before and not after, or differ, while the play is the same.
    /// </summary>
    private static List<Predicate<string>> FindLinesThatMayDiffer(string before, string savedText)
    {
        List<Predicate<string>> found =
        [
            // The level has another name.
            line => line.StartsWith("level ", StringComparison.Ordinal) || line.Contains("LevelName"),
        ];

        // What counters and bad bugs leave behind is only saved with one of them.
        if (!savedText.Contains("NegBugSurprise"))
            found.Add(line => line.TrimStart().StartsWith("badBugSurprise", StringComparison.Ordinal));

        // Wrappers from the top bring the interval of bad bugs, which are not there.
        if (!before.Contains("badBugInterval"))
            found.Add(line => line.Trim() == "badBugInterval = 1");

        // A level that asks for nothing is saved as one that asks for points.
        if (!before.Split('\n').Any(line => line.Contains(Objectives) && line.Contains("True")))
            found.Add(line => line.Contains(Objectives) || line.Contains("Target = "));
        return found;
    }

    private static List<string> LinesToCompare(string dump, List<Predicate<string>> mayDiffer) =>
    [
        .. dump.Split('\n')
            .Where(line => !mayDiffer.Exists(matches => matches(line)))
            .Select(WithoutNeedless)
            .Where(line => !line.EndsWith(CountsOfThings, StringComparison.Ordinal)),
    ];

    /// <summary>Writes a line in one way where several mean the same.</summary>
    private static string WithoutNeedless(string line)
    {
        if (line.Contains(CountsOfThings + " "))
            return CountOfNothing().Replace(line, "").TrimEnd(',', ' ');
        // Goals that the level does not have need not be written.
        if (line.Contains(Objectives))
            return line.Replace(", False", "");
        // Where a thing has no counter, the editor writes 1.
        if (line.Contains("topCounters", StringComparison.OrdinalIgnoreCase))
            return WholeZero().Replace(line, "1");
        return line;
    }

    /// <summary>Cells on which nothing stands need not be written.</summary>
    [GeneratedRegex(@"\b0: \d+(, )?")]
    private static partial Regex CountOfNothing();

    /// <summary>An entry of a list that is 0, not one that only begins with it.</summary>
    [GeneratedRegex(@"(?<=[\[ ])0(?=[,\]])")]
    private static partial Regex WholeZero();
}
