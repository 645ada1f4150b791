using System.Xml.Linq;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// A designer saves a level: its file holds what was typed, in the form that the game reads, and nothing good is
/// overwritten.
/// </summary>
public sealed class EditorSavingTests : EditorTest
{
    /// <param name="field">The only setting that is switched on.</param>
    /// <param name="expected">What stands in this element of the file.</param>
    [Theory]
    [InlineData(nameof(EditorLevel.HasOrders), "Orders/No", "0")]
    [InlineData(nameof(EditorLevel.HasOrders), "Orders/Counts", OrderSettings.UsualCount)]
    [InlineData(nameof(EditorLevel.HasIngredientGoal), "Ingredient", OrderSettings.UsualCount)]
    [InlineData(nameof(EditorLevel.HasFirstBoss), "BossAttackInterval", "0")]
    [InlineData(nameof(EditorLevel.HasMovingRows), "SwipeRow/RowId", "0")]
    [InlineData(nameof(EditorLevel.HasBirds), "PrincessBlockX", "none")]
    [InlineData(nameof(EditorLevel.HasWorms), "wormsAdded", "true")]
    [InlineData(nameof(EditorLevel.HasThingsFromTop), "FromTop", "none")]
    // The first boss is no goal: without one the level would be won at once.
    [InlineData(
        nameof(EditorLevel.HasFirstBoss),
        "Objectives",
        "True,False,False,False,False,False,False,False,True,False,False"
    )]
    public void Switches_without_more_make_a_level_that_can_be_read(string field, string element, object expected)
    {
        var editor = Open("1");
        typeof(EditorLevel).GetField(field)!.SetValue(editor.Level, true);
        Assert.Equal($"{expected}", Value(Saved(), element));
        Assert.DoesNotContain("FAULT", ReadByGame());
    }

    [Fact]
    public void Numbers_are_saved_as_the_game_reads_them()
    {
        var editor = Open("1");
        editor.Level.TargetScore = "10,000";
        Assert.Equal("10000", Value(Saved(), "TargetScore"));

        // Designers divide numbers in many ways, and thousands, too.
        editor.Level.Star1Score = "10,000";
        editor.Level.Star2Score = "20.000";
        editor.Level.Star3Score = "30 000";
        foreach (var (type, _, _) in TypedLists)
            type(editor.Level);

        // The game only needs the lists of what a level has.
        editor.Level.HasIngredientGoal = editor.Level.HasSecondBoss = editor.Level.HasSecondBossAttacks = true;
        editor.Level.SecondBossAttacks[3].IsOn = editor.Level.HasMonstersGoingUp = true;
        Place(LevelId.Counters, 0, 0);
        Place(LevelId.RocketBoxes, 0, 1);
        Place(LevelId.Spider, 0, 2);

        var level = Saved();
        Assert.Equal("10000,20000,30000", Value(level, "Star"));
        Assert.All(TypedLists, list => Assert.Equal(list.Saved, Value(level, list.Element)));
        Assert.DoesNotContain("FAULT", ReadByGame());
    }

    /// <summary>What a designer types into a field, and the element that has it in the file.</summary>
    private static readonly (Action<EditorLevel> Type, string Element, string Saved)[] TypedLists =
    [
        (level => level.IngredientEntryColumns = "0/3", "IngredientEntryCol", "0,3"),
        (level => level.IngredientExitColumns = "1/2", "IngredientExitCol", "1,2"),
        (level => level.SecondBossAttackIntervals = "4/6", "BossAttackInterval2", "4,6"),
        (level => level.CounterStartCounts = "5/3", "counterObj", "5,3"),
        (level => level.RocketBoxHits = "5/3", "rocketAdjecentCount", "5,3"),
        (level => level.SmallYetiIntervals = "1/3", "smallYetiMoveCount", "1,3"),
        (level => level.SpiderColumns = "1/3", "spiderMoveColumn", "1,3"),
        (level => level.MonstersGoingUp = "1/3", "onBoardReverseIds", "1,3"),
        (level => level.MonsterTopExits = "1/3", "movingObjTopExitCol", "1,3"),
        (level => level.MonsterBottomExits = "1/3", "movingObjBottomExitCol", "1,3"),
    ];

    [Fact]
    public void Several_values_typed_with_commas_stay_one_entry()
    {
        var editor = Open("1");
        var (sweets, iceBags) = (
            editor.Level.ThingsFromTop[FromTopId.Sweets],
            editor.Level.ThingsFromTop[FromTopId.IceBags]
        );
        editor.Level.HasThingsFromTop = sweets.IsOn = iceBags.IsOn = true;
        sweets.Columns = "0,3";
        iceBags.Counter = "2,5";

        // In the file, commas divide the two things. The ice bags come first.
        var level = Saved();
        Assert.Equal("54,80", Value(level, "FromTop/No"));
        Assert.Equal("-1,0/3", Value(level, "FromTop/Column"));
        Assert.Equal("2-5,1", Value(level, "FromTop/Counter"));
    }

    [Fact]
    public void Percentages_of_orders_stay_with_their_sweets_behind_other_orders()
    {
        var editor = Open("1");
        editor.Level.HasOrders = editor.Level.Orders[2].IsOn = true;
        var level = Saved();
        var orders = level.Element("Orders")!;
        orders.SetElementValue("No", $"{OrderId.IceCream},2");
        orders.SetElementValue("Counts", "3,4");
        orders.SetElementValue("Prob", "30");
        level.Save(FileOf("1"));
        editor.Session.Load();

        Assert.Equal("30", editor.Level.Orders[2].Percentage);
        Assert.Equal("30", Value(Saved(), "Orders/Prob"));
    }

    [Fact]
    public void Emptied_fields_are_saved_as_in_a_new_level()
    {
        var editor = Open("1");
        editor.Level.HasHiddenObjects = editor.Level.HasJamPlates = true;
        var picture = editor.Level.HiddenObjects[0];
        picture.Row = picture.Column = "0";
        picture.Type = "";
        var jam = editor.Level.JamPlates[0];
        jam.Row = jam.Column = "4";
        jam.Slices = "";

        var level = Saved();
        Assert.Equal("1", Value(level, "hiddenObjBlockType"));
        Assert.Equal("5", Value(level, "JamSliceCount"));
    }

    [Fact]
    public void Who_only_looks_at_honey_bees_leaves_those_of_older_files_as_they_are()
    {
        var editor = Open("1");
        Place(LevelId.HoneyBees, 0, 0);
        var level = Saved();
        // Older files don't say in which columns the jars land.
        level.Element("HoneyBee")!.Add(new XElement("BeeCount", "5_3_2"));
        level.Save(FileOf("1"));
        editor.Session.Load();

        editor.Open(EditorWindowId.HoneyBees);
        Stage.Run(0.1f);
        Assert.Equal("5_3_2", Value(Saved(), "HoneyBee/BeeCount"));

        editor.Level.HoneyBees[0].Jars = "4";
        Assert.Equal("5_4_2_-1", Value(Saved(), "HoneyBee/BeeCount"));
    }

    /// <summary>"DefaultLevel.xml" says what a new level has, and the code what a save fills in.</summary>
    [Fact]
    public void Emptied_limits_get_what_a_new_level_has()
    {
        var level = Open("1").Level;
        var limits = Limits();
        level.MovesOrTime = level.Star1Score = level.Star2Score = level.Star3Score = level.TargetScore = "";
        Editor.Saver.Save();
        Assert.Equal(limits, Limits());

        string Limits() =>
            $"{level.MovesOrTime} {level.Star1Score} {level.Star2Score} {level.Star3Score} {level.TargetScore}";
    }

    [Fact]
    public void Stars_reach_all_forms_of_a_level_and_nothing_changes_if_one_is_damaged()
    {
        // Another form of the level, with a note of its maker.
        Open("1");
        Editor.Saver.Save();
        var other = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<!-- easier -->\n" + File.ReadAllText(FileOf("1"));
        File.WriteAllText(FileOf("1_SP"), other);
        foreach (var score in (string[])["777", "778"])
        {
            var oldStars = XDocument.Parse(other).Root!.Element("Star")!.Value;
            Editor.Level.Star1Score = score;
            var newStars = Value(Saved(), "Star");

            // All the rest of its text stays.
            other = other.Replace(oldStars, newStars);
            Assert.Equal(other, File.ReadAllText(FileOf("1_SP")));
        }

        // A third form can't be read.
        File.WriteAllText(FileOf("1_SPL"), "<Level");
        var before = File.ReadAllText(FileOf("1"));
        Editor.Level.Star1Score = "888";
        Editor.Saver.Save();
        Assert.Equal(before, File.ReadAllText(FileOf("1")));
        Assert.Empty(Directory.GetFiles(Folder, "*.new"));
    }

    [Fact]
    public void Level_that_was_read_in_part_is_not_saved_over()
    {
        const string damaged = "<Level><NoOfColors>5</NoOfColors><BlockTag>46,46</BlockTag></Level>";
        File.WriteAllText(FileOf("1"), damaged);
        Open("1").Saver.Save();
        Assert.Equal(damaged, File.ReadAllText(FileOf("1")));
        Stage.Step();

        // A level that is begun anew may take its place.
        Press("Ok");
        Press("Reset");
        Assert.NotNull(Saved().Element("Block"));
    }

    [Fact]
    public void Board_without_cells_is_not_saved()
    {
        const int rows = 9;
        Open("1");
        for (var i = 0; i < rows; i++)
            Press("Del Row");
        Press("Save");
        Press("Ok");
        Assert.False(File.Exists(FileOf("1")));
    }
}
