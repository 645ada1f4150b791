using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>What the window before a level promises is what the level then asks for.</summary>
public sealed class LevelPreviewTests : LevelTest
{
    [Fact]
    public void Goals_are_those_that_the_board_shows()
    {
        List<string> wrong = [];
        // The easier forms have the goals of their level, and one in eleven levels shows enough of the others.
        var files = Directory
            .GetFiles(ContentFolder.At("levels"), "Level-*.xml")
            .Where(file => !file.Contains('_'))
            .Where((_, i) => i % 11 == 0)
            .Concat(Directory.GetFiles(SampleLevelTests.Folder, "*.xml"))
            .Order();
        foreach (var file in files)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            Read(File.ReadAllText(file));
            var shown = string.Join(", ", GoalsOnScreen());
            var promised = string.Join(", ", GoalsInPreview());
            if (shown != promised)
                wrong.Add($"{Path.GetFileName(file)}: {promised}, not {shown}");
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    /// <summary>Nobody comes past a level that the game can't open. The easier forms have the same boards.</summary>
    [Fact]
    public void Every_level_can_be_opened()
    {
        List<string> faults = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "*.xml", SearchOption.AllDirectories))
            if (
                !file.Contains("_SPL", StringComparison.Ordinal)
                && LevelTrial.FindFault(Path.GetFileName(file), File.ReadAllText(file)) is { } fault
            )
                faults.Add($"{Path.GetFileName(file)}: {fault}");
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    private static IEnumerable<string> GoalsOnScreen()
    {
        var rows = LevelScreen.Instance!.ObjectiveRoot!.Children.Where(row => row.ActiveSelf);
        return rows.Select(Describe).Order();

        static string Describe(SceneObject row)
        {
            var icon = row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite;
            var count = row.Require(ObjectiveRow.Count).Require<TextView>().Text;
            return $"{row.Name} {icon} {count}";
        }
    }

    private static IEnumerable<string> GoalsInPreview()
    {
        var goals = LevelPreview.Read()!.Goals.Where(goal => goal.Row.Length > 0);
        return goals.Take(FreeGoalRows.LastGoalRow).Select(Describe).Order();
    }

    private static string Describe(LevelGoal goal) => $"{goal.Row} {goal.Icon} {goal.Count}";

    [Fact]
    public void No_level_asks_for_what_it_has_none_of()
    {
        List<string> idle = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "Level-*.xml"))
        {
            LevelSource.OverrideDocument = (file, File.ReadAllText(file));
            var empty = LevelPreview.Read()!.Goals.Where(goal => goal.Count < 1);
            idle.AddRange(empty.Select(goal => $"{Path.GetFileName(file)}: {goal.Icon}"));
        }

        Assert.True(idle.Count == 0, string.Join("\n", idle));
    }

    /// <summary>What a level asks for, its cells, and the goal with its row, its picture and its number.</summary>
    public static TheoryData<string, string, string> GoalsOfLevels =>
        new()
        {
            { Goals("Jelly"), "StrongJelly StrongJelly Jelly .", "ObjJelly objLayer 5" },
            { Goals("Stone"), "FirstWafer . . .", "ObjStone objWalnut_T 3" },
            // Popsicles have five pictures in each size: shape 7 is the second picture of the second size.
            { AskFor("Popsicle=2") + "<IceCreamShape>7</IceCreamShape>", ".", "img-gameobjective-27 popsicleObj_2 2" },
            // Shells of one colour show it, those of several have a picture of their own.
            {
                AskFor("ShelledLicorice=3") + Things(Shell + 2, Shell + 2, 1),
                ".",
                "img-gameobjective-54 ColorShell-3 3"
            },
            {
                AskFor("ShelledLicorice=3") + Things(Shell + 2, Shell + 3, 1),
                ".",
                "img-gameobjective-54 Obj-ClrShell 3"
            },
            {
                AskFor("JellyMonster=3") + Things(LevelId.JellyMonsters + 1, 1),
                ".",
                "img-gameobjective-47 objRobot2 3"
            },
            // Birds have a size, or a shape that is written like "1011" for the cells of two rows.
            { Bird(rows: 1011), ".", "ObjPrincess princess11 1" },
            { Bird(rows: 2, columns: 3), ".", "ObjPrincess princess6 1" },
            { Bird(rows: 4, columns: 4), ".", "ObjPrincess bird-1 1" },
            // Cake boxes are large (102) or small (101).
            { AskFor("CakeBox=1") + "<RingSizeRow>102</RingSizeRow>", ".", "img-gameobjective-33 objRinggg2 1" },
            { AskFor("CakeBox=2") + "<RingSizeRow>101,101</RingSizeRow>", ".", "img-gameobjective-33 objRinggg 2" },
            { Goals("Score") + "<TargetScore>12000</TargetScore>", ".", " goal-points 12000" },
        };

    private const int Shell = LevelId.ShelledLicorices;

    private static string AskFor(string orders) => Goals("Orders") + Orders(orders);

    private static string Things(params int[] ids) => $"<CandyTag>{string.Join(',', ids)}</CandyTag>";

    private static string Bird(int rows, int? columns = null) =>
        $"{Goals("Birds")}<PrincessBlockX>0</PrincessBlockX><PrincessSizeRow>{rows}</PrincessSizeRow>"
        + (columns is null ? "" : $"<PrincessSizeCol>{columns}</PrincessSizeCol>");

    [Theory]
    [MemberData(nameof(GoalsOfLevels))]
    public void A_goal_has_its_picture_and_its_number(string elements, string cells, string expected)
    {
        LevelSource.OverrideDocument = ("test", $"<Level>{elements}{CellsOf(cells)}</Level>");
        var goal = Assert.Single(LevelPreview.Read()!.Goals);
        Assert.Equal(expected, Describe(goal));
    }

    [Theory]
    [InlineData("<Level><Block></Level>")]
    [InlineData("<Level/>")]
    [InlineData("<Level><Objectives>maybe</Objectives></Level>")]
    public void A_document_that_cannot_be_read_promises_nothing(string document)
    {
        LevelSource.OverrideDocument = ("test", document);
        Assert.Null(LevelPreview.Read());
    }
}
