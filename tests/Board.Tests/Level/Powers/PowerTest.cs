using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Base of tests with powers: begins a level, taps the buttons of its powers, and has clips ready to be watched.
/// </summary>
public abstract class PowerTest : StageTest
{
    /// <summary>A level of the road with 34 moves that asks for its jelly.</summary>
    protected const int JellyLevel = 10;

    protected static LevelScreen Screen => LevelScreen.Instance!;

    protected static Board Board => Board.Instance!;

    protected static string Top => ScreenStack.Instance.PeekScreenName();

    /// <summary>The power that the next tap on the board uses, or <see cref="NoPower"/>.</summary>
    protected static int ArmedPower => Board.PowerUse.ArmedPower;

    protected const int NoPower = 0;

    /// <summary>A cell with a plain sweet, which every power can hit.</summary>
    protected static Cell AnySweet => Board.Grid.GetPlainSweetCells()[5];

    /// <inheritdoc cref="Play(string, List{BoostChoice}?, List{RewardItem}?)"/>
    protected void Play(int level, List<BoostChoice>? boosts = null, List<RewardItem>? crown = null) =>
        Play(level.ToString(System.Globalization.CultureInfo.InvariantCulture), boosts, crown);

    /// <summary>Begins a level, until the player has the board.</summary>
    /// <param name="level">Its number, or the name of a file in tests/levels.</param>
    /// <param name="boosts">Offered before it.</param>
    /// <param name="crown">Gifts for wins in a row.</param>
    protected void Play(string level, List<BoostChoice>? boosts = null, List<RewardItem>? crown = null)
    {
        Online.Switches.AreClipsDisabled = true;
        GameStart.OpenLevel(
            level.EndsWith(".xml", StringComparison.Ordinal) ? Path.Combine(SampleLevelTests.Folder, level) : level
        );
        while (LevelScreen.Instance == null || LevelController.Instance == null)
            Stage.Step();

        // A lesson would keep the player from the powers, and so would a level before they are unlocked.
        GameSwitches.SetLessonsEnabled(false);
        foreach (var power in Power.All.Where(power => power.IsInBar is not null))
            PowerStatus.Unlock(power.Id);
        LevelController.Instance.OfferedBoosts.AddRange(boosts ?? []);
        LevelController.Instance.CrownPowers.AddRange(crown ?? []);

        // The goals are shown first. Boosts that are then laid on the board take some more time.
        Stage.Run(9);
        for (var wait = 0; wait < 100 && !Screen.AcceptsTouches; wait++)
            Stage.Run(0.2f);
    }

    /// <summary>Taps the power's button. That arms it, and the next tap puts it back.</summary>
    protected void Tap(int power)
    {
        Screen.OnPowerSelected(Screen.PowerBar.ButtonOf(power)!.Require<Button>());
        Stage.Run(0.7f);
    }

    /// <summary>The number on the power's button.</summary>
    protected static string Shown(int power) =>
        Screen.PowerBar.ButtonOf(power)!.Require("power-count-bg/count").Require<TextView>().Text;

    /// <summary>A clip is ready, which the level's offers need.</summary>
    protected void GetClip()
    {
        Online.Switches.AreClipsDisabled = false;
        AdService.Instance.StartOnceOnline();
        Stage.Run(5);
        ClipLoader.Instance.LoadIfNeeded();
        Stage.Run(5);
    }

    /// <summary>The player has come far enough to be offered combos, which begin with level 6.</summary>
    protected static void ReachCombos() => UserProfile.SetLastUnlockedLevel(JellyLevel);

    /// <summary>The board celebrates first, which may take a minute.</summary>
    protected void WaitForResultOfWin()
    {
        for (var wait = 0; wait < 60 && Top != ScreenNames.LevelComplete; wait++)
            Stage.Run(1);
        Assert.Equal(ScreenNames.LevelComplete, Top);
    }
}
