using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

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
        var expected = XDocument
            .Load(path)
            .Nodes()
            .OfType<XComment>()
            .First()
            .Value.Split('\n')
            .Skip(1)
            .Select(Plain)
            .Where(line => line.Length > 0);
        var dump = LevelScene.Dump(path);
        var lines = dump.Split('\n').Select(Plain).ToHashSet();
        var missing = expected.Where(line => !lines.Contains(line)).ToList();
        Assert.True(
            missing.Count == 0 && !dump.Contains("FAULT"),
            $"{name} lacks\n{string.Join('\n', missing)}\nin\n{dump}"
        );
    }

    [Fact]
    public void Every_id_of_a_candy_row_makes_its_thing()
    {
        var board = Read(File.ReadAllText(Path.Combine(Folder, "candy-row-ids.xml")));
        const int columns = 16;
        var plain = ThingForm
            .All.Where(form => form.Id != ThingForm.NotInRows && form.Make is not null)
            .SelectMany(form => form.Ids)
            .Where(id =>
                id >= board.Grid.Rows.Count * columns
                || board.Grid[id / columns, id % columns].Piece!.IsKind(PieceKind.Sweet)
            );
        Assert.Equal([LevelId.PlusArrow], plain);
    }

    private static string Plain(string line) =>
        string.Join(' ', line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
