using System.Runtime.CompilerServices;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>Base of tests that go through the windows around a level as a player does, in the whole game.</summary>
public abstract class WindowPlayTest : StageTest
{
    /// <inheritdoc cref="TestLevel.Small"/>
    protected const string SmallLevel = TestLevel.Small;

    /// <summary>Boosts that can be bought before a level, in the order of their buttons.</summary>
    private static readonly int[] BoostIds =
    [
        PowerIds.ColourBomb,
        PowerIds.PlusThreeMoves,
        PowerIds.RocketPop,
        PowerIds.BombPlusStripe,
    ];

    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-windows-").FullName;

    // ---- What a test may choose before the game starts ----

    /// <summary>Events of the season run, and tell so on the map. Those that a test begins itself run anyway.</summary>
    protected bool HasEvents { get; set; }

    /// <summary>Pixels of the window.</summary>
    protected (int Width, int Height)? View { get; set; }

    /// <summary>Several players can take turns in one world; each has a folder.</summary>
    protected string Player { get; set; } = "";

    // ---- What the game shows, and what the player has ----

    protected static string Top => ScreenStack.Instance.PeekScreenName();

    protected static SceneObject Window => ScreenStack.Instance.PeekScreen()!;

    protected static LifeController Lives => LifeController.Instance!;

    protected static LevelScreen Screen => LevelScreen.Instance!;

    protected static Board Play => Board.Instance!;

    protected static BoostScreen Boosts =>
        ScreenStack.Instance.Preloaded.Find(ScreenNames.BoostScreen)!.Screen!.Require<BoostScreen>();

    protected static LevelRecord Record => LevelRecords.Find(UserProfile.CurrentLevel, "")!;

    /// <summary>
    /// What the player has, and the stars and lost tries of the current level. The usual values are those with which
    /// <see cref="OpenMap"/> begins.
    /// </summary>
    protected sealed record Purse(
        int Coins = 20,
        int Lives = LifeController.MaxLivesCount,
        int Stars = 0,
        int Tries = 0,
        int ColourBombs = 0,
        int PlusThreeMoves = 0,
        int RocketPops = 0,
        int BombsPlusStripes = 0
    );

    protected static Purse PurseNow =>
        new(
            Wallet.Balance,
            Lives.LivesCount,
            Record.LevelStar,
            Record.LevelRetry,
            OwnedPowers.CountOf(PowerIds.ColourBomb),
            OwnedPowers.CountOf(PowerIds.PlusThreeMoves),
            OwnedPowers.CountOf(PowerIds.RocketPop),
            OwnedPowers.CountOf(PowerIds.BombPlusStripe)
        );

    /// <summary>What the boosts of the open window cost.</summary>
    protected static string BoostPrices =>
        string.Join(
            ' ',
            BoostIds.Select(id =>
                Window
                    .Require($"SafeArea/BoostScreen-Content/MainContent/power-panel/power-{id}/add-button/txt-value")
                    .Require<TextView>()
                    .Text
            )
        );

    // ---- The start ----

    /// <summary>
    /// Starts the game for a player who has come so far, and waits until nothing covers the map. The player has no
    /// boosts, and has won all levels before this one with two stars.
    /// </summary>
    protected void OpenMap(int level, int coins = 20, int lives = LifeController.MaxLivesCount)
    {
        Restart();
        SkipFirstSteps();
        KeepEventsAway();
        Online.Switches.AreClipsDisabled = true;
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        FixPrompts();
        Stage.Run(1);

        RecordLevels(level);
        UserProfile.SetLastUnlockedLevel(level);
        UserProfile.SetCurrentLevel(level);
        Wallet.Add(coins - Wallet.Balance);
        foreach (var boost in BoostIds)
            OwnedPowers.SetCount(boost, 0);
        while (Lives.LivesCount > lives)
            Lives.TakeLife();
        CloseFirstWindow();
    }

    /// <summary>The player has given their consent, and has met what comes only once.</summary>
    private static void SkipFirstSteps()
    {
        Settings.SetInt(LastStep.Key, (int)LastStep.Place.Level);
        Settings.SetInt("isUserConsentTaken", 1);
        Settings.SetInt(BoostClipHelp.ShownKey, 1);
        Settings.SetInt(FirstGiftBoxes.PlacedKey, 1);
    }

    private static void RecordLevels(int newest)
    {
        for (var level = 1; level <= newest; level++)
        {
            var record = LevelRecords.Find(level, "") ?? NewLevelRecord.WithInventory(level, "");
            if (level < newest)
                (record.LevelStar, record.LevelScore) = (2, 1000);
            LevelRecords.Update(record);
        }
    }

    private void CloseFirstWindow()
    {
        TryWait(() => Top is not ("" or ScreenNames.Map), 3);
        if (Top != ScreenNames.Map)
            ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
    }

    /// <summary>
    /// No window asks the player to log in after a level, and the store asks for stars where tests expect that.
    /// </summary>
    private static void FixPrompts()
    {
        const int reviewLevel = 13;
        var config = FirebaseController.Instance.Config;
        (config.LoginPromptLevels, config.FirstReviewLevel) = ("", reviewLevel);
    }

    /// <summary>What the season plan has running today would open windows of its own.</summary>
    private void KeepEventsAway()
    {
        Settings.SetInt("TrophyTournamentStarted", 1);
        Settings.SetText(
            "LevelTournamentStatus",
            DateText.WriteForTables(((SteppedClock)Stage.DeviceClock).UtcNow.AddHours(90))
        );
    }

    /// <summary>The game is closed and started again: what was not saved is gone.</summary>
    protected void Restart()
    {
        var now = Stage.DeviceClock;
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { DataFolder = Path.Combine(folder, Player), Clock = now });
        if (Player.Length > 0)
            Online.Current.WorldFile = Path.Combine(folder, "world.db");
        Online.Switches.AreEventsDisabled = !HasEvents;
        if (View is var (width, height))
            Stage.View.Resize(width, height);
    }

    /// <summary>Closes the game and starts it again, until its map is there.</summary>
    protected void StartAgain(Action? whileClosed = null)
    {
        Restart();
        whileClosed?.Invoke();
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        FixPrompts();
        Stage.Run(2);
    }

    // ---- The map ----

    /// <summary>The tournament over five levels of its own begins now.</summary>
    protected void BeginFiveLevels(double hours)
    {
        var now = ((SteppedClock)Stage.DeviceClock).UtcNow;
        LevelTournamentManager.Instance.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = 7,
                EventType = "Level_5",
                StartDate = DateText.WriteForTables(now),
                EndDate = DateText.WriteForTables(now.AddHours(hours)),
                Rewards = "Coin_25",
            }
        );
    }

    /// <summary>Closes whatever the map has to tell.</summary>
    protected void ToMap()
    {
        var end = Stage.RealTime + 300;
        var quietSeconds = 0;
        while (quietSeconds < 3)
        {
            // A treasure, for example, wants to be claimed.
            Assert.True(Stage.RealTime < end, $"{Top} does not close");
            if (Top != ScreenNames.Map)
                ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
            quietSeconds = Top == ScreenNames.Map ? quietSeconds + 1 : 0;
        }
    }

    /// <summary>The window of the level on the map.</summary>
    protected void OpenLevelWindow(int? level = null)
    {
        if (level is { } chosen)
            UserProfile.SetCurrentLevel(chosen);
        MapScreen.Instance!.LevelOpener.OpenWindow();
        Stage.Run(1);
    }

    // ---- A level ----

    /// <summary>Plays the given board in place of the level.</summary>
    protected void StartLevel(string document = SmallLevel)
    {
        LevelSource.OverrideDocument = ("test", document);
        OpenLevelWindow();
        if (Boosts.IsHelpShown)
            Boosts.OnDarknessPressed();
        Tap("btn-play");
        WaitForBoard();
    }

    /// <summary>Until the level has begun and the player can make the first move.</summary>
    protected void WaitForBoard() =>
        Until(() =>
            Top == ScreenNames.Level && Board.Instance != null && InputController.IsInputEnabled && Screen.HasOpened
        );

    /// <summary>Ends the level without its goals, and waits for the offer to play on.</summary>
    protected void Lose()
    {
        Play.Outcome.Lose();
        Until(() => Top.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal));
        Stage.Run(1);
    }

    /// <summary>Wins the level, and waits for its result.</summary>
    protected void Win(int stars, int score)
    {
        SettleWin(stars, score);
        Until(() => Top == ScreenNames.LevelComplete);
        Stage.Run(1);
    }

    /// <summary>Wins the level, as if the board had celebrated already. Its result comes next.</summary>
    protected static void SettleWin(int stars, int score)
    {
        Play.Set("StarsInLevel", stars);
        Play.Set("Points", score);
        Play.Set("IsOver", true);
        Play.Outcome.FinalizeWin();
    }

    /// <summary>A clip is ready. When it is shown, it ends at once.</summary>
    /// <param name="isWatched">True if it counts as watched to its end, false if the player closes it.</param>
    protected void PrepareClip(bool isWatched)
    {
        (Online.Switches.AreClipsDisabled, Online.Switches.ForcedClipResult) = (
            false,
            isWatched ? AdResult.Earned : AdResult.Closed
        );
        AdService.Instance.StartOnceOnline();
        Stage.Run(4.5f);
        ClipLoader.Instance.LoadIfNeeded();
        Stage.Run(0.5f);
    }

    // ---- Buttons and waiting ----

    /// <summary>Presses a button of the window on top as soon as the input is open.</summary>
    protected void Tap(string name)
    {
        Until(() => InputController.IsInputEnabled);
        new SimplePlayer(Stage, Stage.Random).Press(name);
    }

    /// <summary>Waits for what has to come.</summary>
    protected void Until(
        Func<bool> holds,
        float timeout = 30,
        [CallerArgumentExpression(nameof(holds))] string awaited = ""
    ) => Assert.True(TryWait(holds, timeout), $"{awaited} did not come in {timeout} s. On top: {Top}\n{Warnings}");

    /// <summary>Waits for what may come, and need not.</summary>
    /// <returns>Whether it came.</returns>
    protected bool TryWait(Func<bool> holds, float timeout = 30)
    {
        for (var end = Stage.RealTime + timeout; !holds(); Stage.Step())
            if (Stage.RealTime >= end)
                return false;
        return true;
    }

    public override void Dispose()
    {
        base.Dispose();
        DeleteFolder(folder);
    }
}
