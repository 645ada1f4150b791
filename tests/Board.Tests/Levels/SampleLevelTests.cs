using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Reads the small levels of tests/levels, each of which has one feature. The comment at the top of a file lists lines
/// that the dump of the level must have.
/// </summary>
public sealed class SampleLevelTests : LevelTest
{
    internal static readonly string Folder = Path.Combine(Path.GetDirectoryName(ThisFile())!, "../../levels");

    public static TheoryData<string> Levels =>
        [
            .. Directory
                .GetFiles(Folder, "*.xml")
                .Select(path => Path.GetFileNameWithoutExtension(path))
                .Order(StringComparer.Ordinal),
        ];

    [Theory]
    [MemberData(nameof(Levels))]
    public void Sample_level_gives_what_its_comment_expects(string name)
    {
        var path = Path.Combine(Folder, name + ".xml");
        var comment = XDocument.Load(path).Nodes().OfType<XComment>().First().Value;
        // The first line of the comment is "expects".
        var expected = comment.Split('\n').Skip(1).Select(WithSingleSpaces).Where(line => line.Length > 0);
        var dump = LevelTrial.Dump(path);
        var lines = dump.Split('\n').Select(WithSingleSpaces).ToHashSet();
        var missing = expected.Where(line => !lines.Contains(line)).ToList();
        Assert.True(
            missing.Count == 0 && !dump.Contains("FAULT"),
            $"{name} lacks\n{string.Join('\n', missing)}\nin\n{dump}"
        );
    }

    [Fact]
    public void Every_id_of_a_candy_row_makes_its_thing()
    {
        // This level has all ids in their order, 16 in a row.
        const int columns = 16;
        var board = Read(File.ReadAllText(Path.Combine(Folder, "candy-row-ids.xml")));
        var ids = ThingForm
            .All.Where(form => form.Id != ThingForm.NoLevelId && form.Make is not null)
            .SelectMany(form => form.Ids);
        // Arrows are no piece: they are drawn on their cell, which got a sweet.
        Assert.Equal([LevelId.PlusArrow], ids.Where(id => !HasMadeThing(id)));

        bool HasMadeThing(int id)
        {
            var (row, column) = (id / columns, id % columns);
            return row < board.Grid.Rows.Count && !board.Grid[row, column].Piece!.IsKind(PieceKind.Sweet);
        }
    }

    private static string WithSingleSpaces(string line) =>
        string.Join(' ', line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
