using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// The game as makers of levels have it: it plays the levels of their folder. They choose one on the map, or type its
/// name into the selector of levels.
/// </summary>
public sealed class CreatorTests : WindowPlayTest
{
    private readonly string levels = Directory.CreateTempSubdirectory("pelloria-creator-").FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(levels, recursive: true);
    }

    /// <summary>Puts a small level into the maker's folder, and opens the map at level 3.</summary>
    private void OpenMapOf(string level)
    {
        File.WriteAllText(Path.Combine(levels, $"Level-{level}.xml"), SmallLevel);
        OpenMap(3);
        GameEditor.IsMakingLevels = true;
        LevelFiles.Folder = levels;
    }

    /// <param name="lastNamed">What the maker has played or edited before. It must not matter.</param>
    [Theory]
    [InlineData("")]
    [InlineData("7")]
    [InlineData("3")]
    [InlineData("3_SP")]
    public void The_map_opens_the_level_that_is_tapped(string lastNamed)
    {
        OpenMapOf("3");
        EditedLevel.SetNameOnly(lastNamed);
        Stage.FindFirst<MapScreen>()!.LevelOpener.SelectLevel(3);
        Until(() => Top != ScreenNames.Map);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal("3", EditedLevel.Name);
        Assert.Equal([12, 3], LevelPreview.Read()!.Goals.Select(goal => goal.Count));
    }

    /// <summary>Makers of levels have won no others, and play their own again and again.</summary>
    [Fact]
    public void A_level_of_any_number_is_tried_with_all_powers_and_none_is_used_up()
    {
        const int level = 2300;
        OpenMapOf($"{level}");

        // A colour bomb is chosen before the level, and lies on its board.
        OwnedPowers.SetCount(PowerIds.ColourBomb, 1);
        Stage.FindFirst<MapScreen>()!.LevelOpener.SelectLevel(level);
        Until(() => Top == ScreenNames.BoostScreen && InputController.IsInputEnabled);
        Boosts.OnPowerClick(PowerIds.ColourBomb);
        Tap("btn-play");
        Until(IsPlaying);
        Assert.Equal(level, UserProfile.CurrentLevel);
        Assert.Equal(1, Play.Grid.Count(cell => Board.HoldsKind(cell, PieceKind.ColourBomb)));

        // The hammer is used in the level.
        Tap($"Power-{PowerIds.Hammer}");
        Assert.Equal(PowerIds.Hammer, Board.Instance!.PowerUse.ArmedPower);
        Board.Instance!.PowerUse.UseArmedPower(Play.Grid.GetPlainSweetCells()[0]);
        Until(() => InputController.IsInputEnabled);

        // The maker still has both.
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.ColourBomb));
        Assert.Equal(2, OwnedPowers.CountOf(PowerIds.Hammer));

        Win(1, 100);
        // The button of the map would say that more levels come soon.
        Assert.Equal(0, Settings.GetInt("gameComplete"));
    }

    [Fact]
    public void A_level_without_a_number_keeps_the_one_that_was_there()
    {
        OpenMapOf("draft");
        UserProfile.SetCurrentLevel(3);
        Selector("draft").OnPlayButtonPressed();
        Until(() => Top == ScreenNames.Level);
        Assert.Equal("draft", EditedLevel.Name);
        Assert.Equal(3, UserProfile.CurrentLevel);
    }

    /// <summary>
    /// The form of a level is typed behind its number or picked from a list, and some makers do both.
    /// </summary>
    [Theory]
    [InlineData("3", "_SP")]
    [InlineData("3_SP", "")]
    [InlineData("3_SP", "_SP")]
    public void A_form_that_is_typed_and_picked_counts_once(string typed, string picked)
    {
        OpenMapOf("3_SP");
        EditedLevel.Form = picked;
        Selector(typed).OnPlayButtonPressed();
        Until(IsPlaying);
        Assert.Equal("3_SP", EditedLevel.FullName);
    }

    [Theory]
    [InlineData("3")]
    [InlineData("3_SP")]
    public void After_a_test_play_the_ways_on_lead_to_the_same_level_and_to_the_next(string name)
    {
        OpenMapOf(name);
        File.WriteAllText(Path.Combine(levels, "Level-4.xml"), SmallLevel);
        // What players are told stays away.
        GameUpdateScreen.Request();
        Selector(name).OnPlayButtonPressed();
        Until(IsPlaying);

        // "Replay" leads to the same level.
        Lose();
        Tap("btn-close");
        Until(() => Top == ScreenNames.LevelFail);
        Tap("btn-replay");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(name, EditedLevel.Name);
        Tap("btn-play");
        Until(IsPlaying);

        // "Next" leads to the next one, whatever form the last had.
        Win(1, 100);
        Tap("btn-next");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal("4", EditedLevel.Name);
        Assert.Equal(4, UserProfile.CurrentLevel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_that_begins_anew_in_the_middle_tells_its_goals_again(bool isSmallWindow)
    {
        OpenMapOf("3");
        Selector("3").OnPlayButtonPressed();
        Until(IsPlaying);
        var board = Play;
        var placeOfGoals = Screen.TopPanel!.Require("Main-Panel").Position;
        if (isSmallWindow)
            SmallLevelSelector.StartGame();
        else
            Selector("3").OnPlayButtonPressed();
        Until(() => Board.Instance != board && IsPlaying());
        Stage.Run(3);
        Assert.True(Screen.TopPanel.ActiveInTree);
        Assert.Equal(placeOfGoals, Screen.TopPanel.Require("Main-Panel").Position);
    }

    [Fact]
    public void The_small_window_plays_a_level_anew_also_in_the_middle_of_its_lesson()
    {
        OpenMapOf("1");
        // Lessons belong to the game's own levels.
        LevelFiles.Folder = ContentFolder.At("levels");
        Selector("1").OnPlayButtonPressed();
        Until(IsTaught);

        // The large selector waits for the end of the lesson.
        var board = Play;
        Selector("1").OnPlayButtonPressed();
        Stage.Run(1);
        Assert.Same(board, Play);

        // The small one does not.
        SmallLevelSelector.StartGame();
        Stage.Run(1);
        Assert.NotSame(board, Play);
        Assert.True(IsPowerBarAway(), "the new level has the powers before its board has come in");
        Until(IsTaught);

        static bool IsPowerBarAway() => Screen.PowerPanelBottom!.Parent!.AnchoredPosition != default;

        static bool IsTaught() =>
            Top == ScreenNames.Level
            && InputController.IsInputEnabled
            && Screen.LevelRoot!.Get<LessonRunner>() is { ShownStep: not null };
    }

    [Fact]
    public void After_a_level_against_the_clock_the_next_one_counts_moves_again()
    {
        OpenMapOf("3");
        File.WriteAllText(Path.Combine(levels, "Level-4.xml"), SmallLevel);
        const string moves = "<Mode>Moves</Mode><NoOfMoves>9</NoOfMoves>",
            seconds = "<Mode>Time</Mode><TotalTime>60</TotalTime>";
        File.WriteAllText(Path.Combine(levels, "Level-3.xml"), SmallLevel.Replace(moves, seconds));

        Selector("3").OnPlayButtonPressed();
        Until(IsPlaying);
        var icon = Screen.Object.Require<HardLevelHeader>().MovesIcon!;
        Assert.Equal("clock", icon.Sprite);

        Selector("3").OnNextButtonPressed();
        Until(() => UserProfile.CurrentLevel == 4 && IsPlaying());
        Assert.Equal("moves", icon.Sprite);
    }

    [Fact]
    public void A_missing_level_is_told_above_the_window_that_asked_for_it()
    {
        OpenMapOf("3");
        StartLevel();
        LevelSource.OverrideDocument = null;
        var selector = Selector("99_SP");
        selector.OnPlayButtonPressed();
        Until(() => Top == ScreenNames.CommonPopup);
        Assert.StartsWith("Level-99_SP: ", Window.Require<CommonPopup>().ContentText!.Text);
        Assert.True(Window.Require<SortingGroup>().Plane > selector.Object.Require<SortingGroup>().Plane);
    }

    /// <summary>Levels can be downloaded from a test server, but the game is delivered without its address.</summary>
    [Fact]
    public void Who_has_no_test_server_is_told_so_in_place_of_50000_errors()
    {
        OpenMapOf("3");
        ScreenStack.Instance.OpenScreen("LevelManager");
        Stage.Run(1);
        Tap("btn-replace");
        Stage.Run(1);
        Assert.Equal("ERROR : no TestHost is set", Window.Require<LevelDownloadScreen>().MessageText!.Text);
    }

    private static bool IsPlaying() =>
        Top == ScreenNames.Level && Board.Instance != null && InputController.IsInputEnabled && Screen.HasOpened;

    /// <summary>Opens the selector of levels, and types a name into it.</summary>
    private LevelSelector Selector(string typed)
    {
        Templates.Load("Prefabs/CreatorUI")!.Spawn().Require<CreatorTab>().OnSelectLevelButtonPressed();
        var selector = Stage.FindFirst<LevelSelector>()!;
        selector.LevelInput!.Text = typed;
        return selector;
    }
}
