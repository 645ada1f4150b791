using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Base of tests that play one level in the whole game, from its start to one of its ends.</summary>
public abstract class LevelPlayTest : StageTest
{
    /// <summary>After so many seconds the goals have been shown, and the player has the board.</summary>
    protected const float TimeToEnter = 9;

    protected static LevelScreen Screen => LevelScreen.Instance!;

    protected static Board Play => Board.Instance!;

    protected static string Top => ScreenStack.Instance.PeekScreenName();

    protected static LevelRecord Record => LevelRecords.Find(UserProfile.CurrentLevel, "")!;

    /// <summary>The text of a level in tests/levels.</summary>
    protected static string SampleLevel(string file) => File.ReadAllText(Path.Combine(SampleLevelTests.Folder, file));

    /// <summary>Begins a level, until it has its board.</summary>
    /// <param name="document">The level's text.</param>
    /// <param name="lessonOf">The number of another level, whose lesson is taught in it.</param>
    protected void Start(string document = TestLevel.Small, int? lessonOf = null)
    {
        Online.Switches.AreClipsDisabled = true;
        GameStart.OpenLevel($"{lessonOf ?? 1}");
        LevelSource.OverrideDocument = (lessonOf is null ? "test" : $"Level-{lessonOf}", document);
        while (LevelScreen.Instance == null || Board.Instance == null)
            Stage.Step();
    }

    /// <summary>Begins the small level of tests, until the player can make the first move.</summary>
    protected void StartAndPlay()
    {
        Start();
        Stage.Run(TimeToEnter);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>Ends the level without its goals, and waits for the offer to play on, or for the result.</summary>
    protected void Lose()
    {
        Play.Outcome.Lose();
        Stage.Run(LossSequence.BannerTime + 1.5f);
    }

    /// <summary>Wins the level as if the board had celebrated already, and waits for the result.</summary>
    protected void Win(int stars, int score)
    {
        Play.Set("StarsInLevel", stars);
        Play.Set("Points", score);
        Play.Set("IsOver", true);
        Play.Outcome.FinalizeWin();
        Stage.Run(0.2f);
        Assert.Equal(ScreenNames.LevelComplete, Top);
    }

    /// <summary>Presses a button as soon as the input is open.</summary>
    protected void Tap(string name)
    {
        while (!InputController.IsInputEnabled)
            Stage.Step();
        new SimplePlayer(Stage, Stage.Random).Press(name);
    }

    /// <summary>Waits until a screen or a window is on top.</summary>
    protected void WaitForScreen(string name)
    {
        for (var end = Stage.Time + 60; Top != name; Stage.Step())
            Assert.True(Stage.Time < end, $"{name} did not come. On top: {Top}");
    }
}
