using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// What the editor says after a save: which things it has left out, and what players could not see or do in the level.
/// </summary>
public sealed class EditorWarningTests : EditorTest
{
    [Fact]
    public void Things_that_would_not_be_there_in_the_game_are_not_saved_but_named()
    {
        var editor = Open("1");
        editor.HasOrders = editor.Orders[OrderId.Lock].IsOn = true;
        PlaceLock(column: 0, CellCode.TrayOrWeb);
        PlaceLock(column: 2, CellCode.VacantPlain);

        // Below a cone.
        PlaceLock(column: 4, CellCode.Plain);
        PlaceCone(0, 4);

        PlaceLock(column: 6, CellCode.Plain);

        // A hidden picture makes its cells plain, so that this lock gets a sweet.
        PlaceLock(column: 8, CellCode.VacantPlain);
        editor.HasHiddenObjects = true;
        editor.HiddenObjects[0].Row = "0";
        editor.HiddenObjects[0].Column = "8";

        var level = Saved();
        Assert.Equal("0,0,0,0,0,0,171,0,171", level.Element("Candy")!.Elements().First().Value);
        Stage.Step();
        Assert.Contains(
            "Saved without"
                + "\nLocks, Blue at 0,0 has no sweet"
                + "\nLocks, Blue at 0,2 has no sweet"
                + "\nLocks, Blue at 0,4 is covered",
            Texts(editor.Object)
        );
        Assert.Contains("orderCounts = [2]", ReadByGame());

        void PlaceLock(int column, int code)
        {
            GroundOf(0, column).Tag = $"{code}";
            Place(LevelId.Locks, 0, column);
        }
    }

    private const string TooManyGoals = "5 goals: the screen shows 4",
        BossAmongGoals = "The boss hides all other goals",
        UnhurtBoss = "Nothing hurts the boss",
        NoExit = "Ice bags never leave: no ExitColumn",
        NothingToCollect = "Nothing to do: Wallnut, PopSicle",
        NothingComes = "None ever comes: Ingredient, Collectible";

    [Theory]
    [InlineData(TooManyGoals)]
    [InlineData(BossAmongGoals)]
    [InlineData(UnhurtBoss)]
    [InlineData(NoExit)]
    [InlineData(NothingToCollect)]
    [InlineData(NothingComes)]
    public void What_the_player_could_not_see_or_do_is_said_after_the_level_was_saved(string warning)
    {
        // A level with four goals and nothing wrong.
        var editor = Open("1");
        editor.HasJellyGoal = editor.HasStoneGoal = editor.HasOrders = true;
        editor.Orders[OrderId.Sweet1].IsOn = editor.Orders[OrderId.Sweet2].IsOn = true;
        editor.HasSecondBossColours = editor.SecondBossColours[1].IsOn = true;
        Place(LevelId.IceBags, 0, 0);
        editor.IceBagExitColumns = "0";
        GroundOf(0, 1).Tag = $"{CellCode.StrongJelly}";
        var stone = GroundOf(0, 2);
        stone.Tag = $"{CellCode.LastStone}";
        editor.SaveLevel();
        Stage.Step();
        Assert.DoesNotContain("Ok", Texts(editor.Object));

        switch (warning)
        {
            case TooManyGoals:
                editor.Orders[OrderId.Sweet3].IsOn = true;
                break;
            case BossAmongGoals:
                editor.HasSecondBoss = true;
                break;
            case UnhurtBoss:
                editor.HasSecondBoss = true;
                editor.HasSecondBossColours = false;
                editor.HasJellyGoal = editor.HasStoneGoal = editor.HasOrders = false;
                break;
            case NoExit:
                editor.IceBagExitColumns = "";
                break;
            case NothingToCollect:
                stone.Tag = $"{CellCode.Plain}";
                editor.Orders[OrderId.Sweet2].IsOn = false;
                editor.Orders[OrderId.Popsicle].IsOn = true;
                break;
            case NothingComes:
                editor.HasStoneGoal = false;
                editor.HasIngredientGoal = true;
                editor.Orders[OrderId.Sweet2].IsOn = false;
                editor.Orders[OrderId.Cherry].IsOn = true;
                break;
        }

        Assert.NotNull(Saved());
        Stage.Step();
        Assert.Contains(warning, Texts(editor.Object));
    }

    [Fact]
    public void What_the_game_would_wait_for_in_vain_is_said_as_well()
    {
        var editor = Open("1");
        var popsicle = editor.Popsicles[0];
        editor.HasPopsicles = true;
        popsicle.Row = "3";
        popsicle.Column = "4";
        popsicle.Shape = popsicle.Health = "1";
        PlaceCone(0, 0);

        // Hidden pictures may share their cells.
        editor.HasHiddenObjects = true;
        foreach (var picture in editor.HiddenObjects.Take(2))
        {
            picture.Row = "5";
            picture.Column = "8";
        }

        // A 0 stands for 10000 points.
        editor.Star1Score = "0";
        editor.Star2Score = "20000";
        editor.Star3Score = "30000";

        var licorice = editor.ThingsFromTop[FromTopId.Licorice];
        editor.HasThingsFromTop = licorice.IsOn = true;
        licorice.Interval = "1,2";
        licorice.Columns = "0/3";
        var monster = editor.MonstersFromTop[2];
        editor.HasMonstersFromTop = monster.IsOn = true;
        monster.Interval = "4/5";

        // So far nothing is wrong.
        Assert.NotNull(Saved());
        Stage.Step();
        Assert.DoesNotContain("Ok", Texts(editor.Object));

        PlaceCone(3, 4);
        editor.Star2Score = "10000";
        licorice.Interval = "1 2";
        licorice.Columns = "0-3";
        monster.Interval = "4 5";
        Assert.NotNull(Saved());
        Stage.Step();
        Assert.Contains(
            "Two objects lie on each other at 3,4"
                + "\nColumns and intervals need \"/\" between numbers: 1 2, 0-3, 4 5"
                + "\nThe scores of the stars don't rise: 10000, 10000, 30000",
            Texts(editor.Object)
        );
    }

    [Theory]
    [InlineData(true, "posMysterySurprise")]
    [InlineData(false, "negMysterySurprise")]
    public void A_mystery_without_outcomes_is_said(bool isGood, string missing)
    {
        var editor = Open("1");
        Place(LevelId.Mysteries, 0, 0);
        editor.HasGoodMysteries = editor.HasBadMysteries = true;
        editor.GoodMysteryChance = editor.BadMysteryChance = "50";

        // Only the other half of the mysteries has an outcome.
        var other = (isGood ? editor.BadMysterySurprises : editor.GoodMysterySurprises)[1];
        other.IsOn = true;
        other.Percentage = "100";
        Assert.Null(Saved().Element(missing));
        Stage.Step();
        Assert.Contains($"Probablity Not Set Properly!\nSaved without {missing}", Texts(editor.Object));
    }

    [Fact]
    public void A_level_that_the_game_cannot_open_is_told_at_once()
    {
        var editor = Open("1");
        var given = ("other", "<Level/>");
        LevelReader.GivenDocument = given;
        editor.MovesOrTime = "2,5";
        Assert.Equal("2,5", Value(Saved(), "NoOfMoves"));
        Stage.Run(0.35f);
        Assert.Contains(Texts(editor.Object), text =>
            text.StartsWith("Saved, but the game can't open it.", StringComparison.Ordinal)
            && text.Contains("NoOfMoves", StringComparison.Ordinal)
        );
        Press("Ok");

        editor.MovesOrTime = "25";
        Saved();
        Stage.Run(0.35f);
        Assert.DoesNotContain("Ok", Texts(editor.Object));

        // To find out, the editor lets the game read the level. Nothing of that is left.
        Assert.Equal(given, LevelReader.GivenDocument);
        Assert.True(InputController.IsInputEnabled);
        Assert.Single(Stage.FindAll<GameEditor>());
        Assert.Empty(Stage.FindAll<Board>());
    }
}
