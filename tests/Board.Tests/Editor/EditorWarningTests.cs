/*
 * Saves faulty levels in the editor and checks the text it then shows, along with the saved XML
 * and what the game makes of it. A test opens level 1, changes settings and cells, saves, lets the
 * stage run on and only then reads the screen. Two tests first save a sound level and require
 * silence, so that a later warning comes from the mistake made in between. Except where the game
 * can't open the level, whole texts are compared, so an additional warning in the same message
 * fails the test too.
 */
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// What the editor says after a save: which things it has left out, and what players could not see or do in the level.
/// </summary>
public sealed class EditorWarningTests : EditorTest
{
    /// <summary>
    /// Each text is test data, the key of a mistake in MakeMistake and the text awaited on the
    /// screen. One without a case there would leave the level sound, and the test would fail for
    /// want of a warning.
    /// </summary>
    private const string TooManyGoals = "5 goals: the screen shows 4",
        BossAmongGoals = "The boss hides all other goals",
        UnhurtBoss = "Nothing hurts the boss",
        NoExit = "Ice bags never leave: no ExitColumn",
        NothingToCollect = "Nothing to do: Wallnut, PopSicle",
        NothingComes = "None ever comes: Ingredient, Collectible",
        MoreColours = "5 colors come, not 4: so many have a percentage";

    [Fact]
    public void Things_that_would_not_be_there_in_the_game_are_not_saved_but_named()
    {
        var editor = Open("1");
        // With this goal on, the game counts the locks it finds, which the last assertion compares
        // with those that were saved.
        editor.Level.HasOrders = editor.Level.Orders[OrderId.Lock].IsOn = true;
        PlaceLock(column: 0, CellCode.TrayOrWeb);
        PlaceLock(column: 2, CellCode.VacantPlain);

        // Below a cone.
        PlaceLock(column: 4, CellCode.Plain);
        PlaceCone(0, 4);

        PlaceLock(column: 6, CellCode.Plain);

        // Above a worm there are always sweets.
        PlaceLock(column: 7, CellCode.VacantPlain);
        var worm = editor.Level.Worms[0];
        editor.Level.HasWorms = true;
        (worm.Row, worm.Column, worm.Shape, worm.Width) = ("0", "7", "1", "1");

        // A hidden picture makes its cells plain, so that this lock gets a sweet.
        PlaceLock(column: 8, CellCode.VacantPlain);
        editor.Level.HasHiddenObjects = true;
        editor.Level.HiddenObjects[0].Row = "0";
        editor.Level.HiddenObjects[0].Column = "8";

        // Of six locks, those in columns 0, 2 and 4 become 0, while 6, 7 and 8 keep theirs.
        var level = Saved();
        Assert.Equal(
            $"0,0,0,0,0,0,{LevelId.Locks},{LevelId.Locks},{LevelId.Locks}",
            level.Element("Candy")!.Elements().First().Value
        );
        Stage.Step();
        Assert.Contains(
            "Saved without"
                + "\nLocks, Blue at 0,0 has no sweet"
                + "\nLocks, Blue at 0,2 has no sweet"
                + "\nLocks, Blue at 0,4 is covered",
            Texts(editor.Object)
        );
        Assert.Contains("orderCounts = [3]", ReadByGame());

        void PlaceLock(int column, int code)
        {
            GroundOf(0, column).Tag = $"{code}";
            Place(LevelId.Locks, 0, column);
        }
    }

    /// <param name="warning">What the editor says, in its own spelling. <see cref="MakeMistake"/> has the
    /// reason.</param>
    [Theory]
    [InlineData(TooManyGoals)]
    [InlineData(BossAmongGoals)]
    [InlineData(UnhurtBoss)]
    [InlineData(NoExit)]
    [InlineData(NothingToCollect)]
    [InlineData(NothingComes)]
    [InlineData(MoreColours)]
    public void What_the_player_could_not_see_or_do_is_said_after_the_level_was_saved(string warning)
    {
        // A level with four goals and nothing wrong.
        var editor = Open("1");
        // Jelly, stones and two sweets make four goals, as many as the screen shows; HasOrders is
        // none of its own.
        editor.Level.HasJellyGoal = editor.Level.HasStoneGoal = editor.Level.HasOrders = true;
        editor.Level.Orders[OrderId.Sweet1].IsOn = editor.Level.Orders[OrderId.Sweet2].IsOn = true;
        // There is no boss yet. With a colour set beforehand, switching him on later brings only
        // the warning about hidden goals, not also the one that nothing hurts him.
        editor.Level.HasSecondBossColours = editor.Level.SecondBossColours[1].IsOn = true;
        Place(LevelId.IceBags, 0, 0);
        editor.Level.IceBagExitColumns = "0";
        GroundOf(0, 1).Tag = $"{CellCode.StrongJelly}";
        // The stone goal needs a stone on the board, and NothingToCollect takes this one away
        // again.
        OnlyStone.Tag = $"{CellCode.LastStone}";
        editor.Saver.Save();
        Stage.Step();
        AssertNothingIsSaid();

        MakeMistake(warning, editor.Level);
        // These mistakes are told but don't stop the save.
        Assert.NotNull(Saved());
        Stage.Step();
        Assert.Contains(warning, Texts(editor.Object));
    }

    private Engine.SceneObject OnlyStone => GroundOf(0, 2);

    /// <summary>What a designer does wrong to get each of the warnings.</summary>
    private void MakeMistake(string warning, EditorLevel level)
    {
        switch (warning)
        {
            case TooManyGoals:
                level.Orders[OrderId.Sweet3].IsOn = true;
                break;
            case BossAmongGoals:
                level.HasSecondBoss = true;
                break;
            case UnhurtBoss:
                level.HasSecondBoss = true;
                level.HasSecondBossColours = false;
                // Without other goals the boss has none to hide, which keeps that warning out of
                // the text.
                level.HasJellyGoal = level.HasStoneGoal = level.HasOrders = false;
                break;
            case NoExit:
                level.IceBagExitColumns = "";
                break;
            case NothingToCollect:
                // Two goals now lack their things: the only stone turns plain, and no popsicle was
                // ever placed. The popsicle takes the place of the second sweet, so the goals stay
                // at four.
                OnlyStone.Tag = $"{CellCode.Plain}";
                level.Orders[OrderId.Sweet2].IsOn = false;
                level.Orders[OrderId.Popsicle].IsOn = true;
                break;
            case NothingComes:
                // Ingredient and cherry replace stones and the second sweet one for one, again to
                // stay at four goals.
                level.HasStoneGoal = false;
                level.HasIngredientGoal = true;
                level.Orders[OrderId.Sweet2].IsOn = false;
                level.Orders[OrderId.Cherry].IsOn = true;
                break;
            case MoreColours:
                level.ColourCount = "4";
                level.HasColourStages = true;
                level.StageCount = "1";
                // Five times 20 makes 100, so the only thing wrong is that five colours have a
                // share while the count says 4.
                level.ColourStages[0].TakePercentages(["20", "20", "20", "20", "20"]);
                break;
        }
    }

    [Fact]
    public void What_the_game_would_wait_for_in_vain_is_said_as_well()
    {
        var editor = Open("1");
        var popsicle = editor.Level.Popsicles[0];
        editor.Level.HasPopsicles = true;
        popsicle.Row = "3";
        popsicle.Column = "4";
        popsicle.Shape = popsicle.IceLayers = "1";
        PlaceCone(0, 0);

        // Hidden pictures may share their cells.
        editor.Level.HasHiddenObjects = true;
        foreach (var picture in editor.Level.HiddenObjects.Take(2))
        {
            picture.Row = "5";
            picture.Column = "8";
        }

        // A 0 stands for 10000 points.
        editor.Level.Star1Score = "0";
        editor.Level.Star2Score = "20000";
        editor.Level.Star3Score = "30000";

        var licorice = editor.Level.ThingsFromTop[FromTopId.Licorice];
        editor.Level.HasThingsFromTop = licorice.IsOn = true;
        // A comma passes here just as the slash does below, though the later warning asks only for
        // the slash.
        licorice.Interval = "1,2";
        licorice.Columns = "0/3";
        var monster = editor.Level.MonstersFromTop[2];
        editor.Level.HasMonstersFromTop = monster.IsOn = true;
        monster.Interval = "4/5";

        // So far nothing is wrong.
        Assert.NotNull(Saved());
        Stage.Step();
        AssertNothingIsSaid();

        // The popsicle already lies at 3,4.
        PlaceCone(3, 4);
        // Equal scores don't count as rising: the first star's 0 is compared, and shown, as 10000.
        editor.Level.Star2Score = "10000";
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
        editor.Level.HasGoodMysteries = editor.Level.HasBadMysteries = true;
        // Both kinds of mystery can come, so both need an outcome.
        editor.Level.GoodMysteryChance = editor.Level.BadMysteryChance = "50";

        // Only the other half of the mysteries has an outcome.
        var other = (isGood ? editor.Level.BadMysterySurprises : editor.Level.GoodMysterySurprises)[1];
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
        // Put in beforehand to show at the end that the editor gives back what it found. Without
        // it, an editor that merely cleared the override would pass.
        var given = ("other", "<Level/>");
        LevelSource.OverrideDocument = given;
        editor.Level.MovesOrTime = "2,5";
        Assert.Equal("2,5", Value(Saved(), "NoOfMoves"));
        Stage.Run(0.35f);
        Assert.Contains(Texts(editor.Object), text =>
            text.StartsWith("Saved, but the game can't open it.", StringComparison.Ordinal)
            && text.Contains("NoOfMoves", StringComparison.Ordinal)
        );
        Press("Ok");

        editor.Level.MovesOrTime = "25";
        Saved();
        // As long a wait as for the complaint above, or the silence would prove nothing.
        Stage.Run(0.35f);
        AssertNothingIsSaid();

        // To find out, the editor lets the game read the level. Nothing of that is left.
        Assert.Equal(given, LevelSource.OverrideDocument);
        Assert.True(InputController.IsInputEnabled);
        Assert.Single(Stage.FindAll<GameEditor>());
        Assert.Empty(Stage.FindAll<Board>());
    }
}
