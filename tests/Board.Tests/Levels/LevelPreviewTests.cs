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
            var rows = LevelScreen
                .Instance!.ObjectiveRoot!.Children.Where(row => row.ActiveSelf)
                .Select(row =>
                    $"{row.Name} {row.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite} {row.Require(ObjectiveRow.Count).Require<TextView>().Text}"
                )
                .Order();
            var preview = LevelPreview.Read()!;
            var goals = preview
                .Goals.Where(goal => goal.Row.Length > 0)
                .Take(4)
                .Select(goal => $"{goal.Row} {goal.Icon} {goal.Count}")
                .Order();
            var (shown, promised) = (string.Join(", ", rows), string.Join(", ", goals));
            if (shown != promised)
                wrong.Add($"{Path.GetFileName(file)}: {promised}, not {shown}");
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void No_level_asks_for_what_it_has_none_of()
    {
        List<string> idle = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "Level-*.xml"))
        {
            LevelReader.GivenDocument = (file, File.ReadAllText(file));
            idle.AddRange(
                LevelPreview
                    .Read()!
                    .Goals.Where(goal => goal.Count < 1)
                    .Select(goal => $"{Path.GetFileName(file)}: {goal.Icon}")
            );
        }

        Assert.True(idle.Count == 0, string.Join("\n", idle));
    }

    [Theory]
    [InlineData("<Objectives>False,True,False</Objectives>", "42,42,43,46", "ObjJelly objLayer 5")]
    [InlineData("<Objectives>False,False,False,True</Objectives>", "53,46,46,46", "ObjStone objWalnut_T 3")]
    [InlineData(
        "<Objectives>False,False,True</Objectives><Orders><No>27</No><Counts>2</Counts></Orders><IceCreamShape>7</IceCreamShape>",
        "46",
        "img-gameobjective-27 popsicleObj_2 2"
    )]
    [InlineData(
        "<Objectives>False,False,True</Objectives><Orders><No>54</No><Counts>3</Counts></Orders><CandyTag>211,211,1</CandyTag>",
        "46",
        "img-gameobjective-54 ColorShell-3 3"
    )]
    [InlineData(
        "<Objectives>False,False,True</Objectives><Orders><No>54</No><Counts>3</Counts></Orders><CandyTag>211,212,1</CandyTag>",
        "46",
        "img-gameobjective-54 Obj-ClrShell 3"
    )]
    [InlineData(
        "<Objectives>False,False,True</Objectives><Orders><No>47</No><Counts>3</Counts></Orders><CandyTag>147,1</CandyTag>",
        "46",
        "img-gameobjective-47 objRobot2 3"
    )]
    [InlineData(
        "<Objectives>False,False,False,False,True</Objectives><PrincessBlockX>0</PrincessBlockX><PrincessSizeRow>1011</PrincessSizeRow>",
        "46",
        "ObjPrincess princess11 1"
    )]
    [InlineData(
        "<Objectives>False,False,False,False,True</Objectives><PrincessBlockX>0</PrincessBlockX><PrincessSizeRow>2</PrincessSizeRow><PrincessSizeCol>3</PrincessSizeCol>",
        "46",
        "ObjPrincess princess6 1"
    )]
    [InlineData(
        "<Objectives>False,False,False,False,True</Objectives><PrincessBlockX>0</PrincessBlockX><PrincessSizeRow>4</PrincessSizeRow><PrincessSizeCol>4</PrincessSizeCol>",
        "46",
        "ObjPrincess bird-1 1"
    )]
    [InlineData(
        "<Objectives>False,False,True</Objectives><Orders><No>33</No><Counts>1</Counts></Orders><RingSizeRow>102</RingSizeRow>",
        "46",
        "img-gameobjective-33 objRinggg2 1"
    )]
    [InlineData(
        "<Objectives>False,False,True</Objectives><Orders><No>33</No><Counts>2</Counts></Orders><RingSizeRow>101,101</RingSizeRow>",
        "46",
        "img-gameobjective-33 objRinggg 2"
    )]
    [InlineData(
        "<Objectives>True,False,False</Objectives><TargetScore>12000</TargetScore>",
        "46",
        " goal-points 12000"
    )]
    public void A_goal_has_its_picture_and_its_number(string elements, string row, string expected)
    {
        LevelReader.GivenDocument = ("test", $"<Level>{elements}<BlockTag>{row}</BlockTag></Level>");
        var goal = Assert.Single(LevelPreview.Read()!.Goals);
        Assert.Equal(expected, $"{goal.Row} {goal.Icon} {goal.Count}");
    }

    [Theory]
    [InlineData("<Level><Block></Level>")]
    [InlineData("<Level/>")]
    [InlineData("<Level><Objectives>maybe</Objectives></Level>")]
    public void A_document_that_cannot_be_read_promises_nothing(string document)
    {
        LevelReader.GivenDocument = ("test", document);
        Assert.Null(LevelPreview.Read());
    }
}
