using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level counts for in the events that are running.</summary>
public static class EventCredits
{
    /// <summary>In the leagues.</summary>
    internal const int PointsOfStar = 5;

    private const int MostMovePoints = 5, MovesOfPoint = 3, MovesThatCount = 15, GiftEventLevel = 10;

    public static void LevelWon(WonLevel win)
    {
        if (win.IsFirst) CreditFirstWin(win);
        CreditStars(win, 0);
        if (win is { IsFirst: true, Level: GiftEventLevel, EventName: "" }) StartGiftEvent();
    }

    /// <summary>The celebration has brought more stars than the win was told with.</summary>
    public static void StarsRose(WonLevel win, int starsTold) => CreditStars(win, starsTold);

    /// <summary>The five levels are won in one go or not at all.</summary>
    public static void LevelLost(StartedLevel level)
    {
        var tournaments = TournamentManager.Instance;
        if (tournaments.IsInTournament && tournaments.RunningEvents.Contains(TournamentType.Level_5))
            UserProfile.Instance.ForgetFiveLevels();
    }

    private static void CreditFirstWin(WonLevel win)
    {
        var (blasts, ghosts) = (BlastTournamentController.Instance, GhostTournamentController.Instance);
        switch (win.EventName)
        {
            case "":
                LevelGiftEventController.Instance.NoteWonLevel(win.Level);
                CreditDirectly();
                win.ShowsBlasts = blasts.IsRunning;
                TrophyTournamentManager.Instance.NoteIn(win.Record);
                break;
            case nameof(TournamentType.Level_10):
                CreditDirectly();
                break;
            case nameof(TournamentType.Level_5):
                // These count once all five levels are won or their time is over. Until then a lost level takes them, so they are kept aside.
                KeepForLater(win.Level, LeagueManager.BankKey(LeagueTournamentType.Blast), win.Blasts, IsEntry(LeagueTournamentType.Blast), blasts.Counts);
                KeepForLater(win.Level, GhostTournamentController.BankKey, win.Ghosts, false, ghosts.Counts);
                break;
            default:
                if (LevelScreen.IsThemeLevel) ghosts.AddScore(win.Ghosts);
                break;
        }

        void CreditDirectly()
        {
            if (IsEntry(LeagueTournamentType.Blast)) LeagueManager.Instance.AddEntryScore(win.Blasts);
            blasts.AddScore(win.Blasts);
            ghosts.AddScore(win.Ghosts);
        }
    }

    // ---- Stars ----

    /// <summary>A first win counts whole; on the map, a replay that is no weaker counts for the stars that are new.</summary>
    /// <param name="win">As it stands now.</param>
    /// <param name="credited">Stars that it has been credited with already.</param>
    private static void CreditStars(WonLevel win, int credited)
    {
        var isReplay = !win.IsFirst;
        if (isReplay && (win.EventName.Length > 0 || win.Score < win.ScoreBefore)) return;
        var points = PointsFor(win, win.Stars) - PointsFor(win, credited);
        if (points <= 0) return;
        var (isEntry, isRunning) = (IsEntry(LeagueTournamentType.Star), StarTournamentController.Instance.Counts);
        switch (win.EventName)
        {
            case "" or nameof(TournamentType.Level_10):
                if (isEntry) LeagueManager.Instance.AddEntryScore(points);
                if (isRunning) StarTournamentController.Instance.AddScore(points);
                if (win.EventName.Length > 0 || (!isEntry && !isRunning)) return;
                win.ShowsStars = true;
                Settings.SetInt(MapController.StarsKey, win.Stars - StarsBefore(win));
                break;
            case nameof(TournamentType.Level_5):
                KeepForLater(win.Level, LeagueManager.BankKey(LeagueTournamentType.Star), points, isEntry, isRunning, PointsFor(win, credited));
                break;
        }
    }

    private static int StarsBefore(WonLevel win) => win.IsFirst ? 0 : win.StarsBefore;

    private static int PointsFor(WonLevel win, int stars)
    {
        var before = StarsBefore(win);
        if (stars <= before) return 0;
        return (win.MovesLeft <= MovesThatCount ? win.MovesLeft / MovesOfPoint : MostMovePoints) + PointsOfStar * (stars - before);
    }

    /// <param name="level">It has a key of its own.</param>
    /// <param name="key">Of the sum.</param>
    /// <param name="score">What is new.</param>
    /// <param name="isEntry">It counts for getting into the league.</param>
    /// <param name="isRunning">It counts for the tournament itself.</param>
    /// <param name="kept">What this win has brought before.</param>
    private static void KeepForLater(int level, string key, int score, bool isEntry, bool isRunning, int kept = 0)
    {
        foreach (var counts in (bool[])[isEntry, isRunning])
            if (counts) Settings.SetInt(key, Settings.GetInt(key) + score);
        if (isEntry || isRunning) Settings.SetInt(KeyOfLevel(key, level), kept + score);
        if (isEntry) LeagueManager.Instance.AddEntryScore(score);
    }

    /// <summary>The setting for what one of the five levels has brought.</summary>
    /// <param name="bank">The setting of the sum.</param>
    internal static string KeyOfLevel(string bank, int level) => string.Create(CultureInfo.InvariantCulture, $"{bank}_Level_{level}");

    internal static IEnumerable<string> KeysOfBank(string bank) => Enumerable.Range(1, 5).Select(level => KeyOfLevel(bank, level)).Prepend(bank);

    /// <summary>What the player wins counts for getting into this tournament.</summary>
    internal static bool IsEntry(LeagueTournamentType kind) =>
        LeagueManager.CurrentTournament == kind && LeagueManager.Instance.IsGettingIn;

    /// <summary>The gifts on coming levels begin with level 10, once, also without a connection.</summary>
    internal static void StartGiftEvent()
    {
        if (Settings.GetInt(LevelGiftEventController.OfflineKey) != 0) return;
        Settings.SetInt(LevelGiftEventController.OfflineKey, 1);
        const string rewards = "Rainbow_1,InfiniteLife_2;Rainbow_1,PlusThreeMoves_1,InfiniteLife_4;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8";
        var end = CloudSession.GetUtcNow().AddHours(Constants.TournamentRuntimeInHours).ToString("yyyy-MM-dd HH':'mm':'ss", CultureInfo.InvariantCulture);
        LevelGiftEventController.Instance.PlaceBoxes(["1_2", "7_10", "15_18"], rewards, end, eventId: 0, Constants.TournamentRuntimeInHours, ignoresMinimumLevel: true);
    }
}
