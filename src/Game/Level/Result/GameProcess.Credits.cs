/*
 * Turns a won level into points for the running tournaments, and starts the gift event. A first
 * win goes through CreditFirstWin, which picks by event name whether blasts, sweets and star
 * points are credited at once, kept in Settings or left out. A better replay goes through
 * CreditMoreStars, which pays for the added stars alone. Both read the board and its screen
 * through static instances, so they have to run while the level is still open.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level counts for in the events that are running.</summary>
public partial class GameProcess
{
    private const int PointsOfStar = 5, MostMovePoints = 5, MovesOfPoint = 3, MovesThatCount = 15;

    /// <summary>
    /// One point for every three moves left, rounded down, with 5 as the limit: 2 moves give 0, 14
    /// give 4, and both 15 and 40 give 5.
    /// </summary>
    private static int MovePoints =>
        GamePlayUI.instance!.moveCount is var moves && moves <= MovesThatCount ? moves / MovesOfPoint : MostMovePoints;

    private static void CreditFirstWin(LevelData record, int stars, string eventName)
    {
        var board = GamePlay.instance!;
        // A started blast counts in full: 2.1 becomes 3.
        var blasts = (int)MathF.Ceiling(board.TournamentBlastCounter);
        var sweets = board.SeasonTournamentCounter;
        // Three stars with 7 moves left make 2 + 15 = 17.
        var starScore = MovePoints + PointsOfStar * stars;
        switch (eventName)
        {
            case "":
                LevelGiftEventController.Instance.CheckIfGiftLevelCompleted(UserProfile.CurrentLevel);
                CreditDirectly(blasts, sweets, starScore);
                if (IsEntry(LeaderBoardTournaments.Star) || StarTournamentController.Instance.isTournamentStarted)
                    EpisodeScreenManager.CallStarAnimationForStarTournament = UserProfile.CurrentLevel;
                var isTrophyRunning = Trophy_Timer.Instance.TrophyTime > 0;
                // Changes the record only in memory. CompleteFirstTime stores it afterwards, so
                // the credits have to come before UpdateLevelData.
                record.TrophyEnabled = isTrophyRunning ? 1 : 0;
                record.TrophyStatus = isTrophyRunning ? TrophyTournamentManager.Instance.GetTrophyStatus() : 0;
                break;
            case nameof(TournamentTypes.Level_10):
                CreditDirectly(blasts, sweets, starScore);
                break;
            case nameof(TournamentTypes.Level_5):
                // These count only when all five levels are won, so they are kept aside.
                KeepForLater("BlastTournamentScore", blasts, IsEntry(LeaderBoardTournaments.Blast), TournamentController.instance.isTournamentStarted);
                KeepForLater("GhostTournamentScore", sweets, false, CandyTournamentController.Instance.isTournamentStarted);
                KeepForLater("StarTournamentScore", starScore, IsEntry(LeaderBoardTournaments.Star), StarTournamentController.Instance.isTournamentStarted);
                break;
            default:
                // Under any other event name, blasts and stars earn nothing here.
                if (GamePlayUI.IsMapSpecial && CandyTournamentController.Instance.isTournamentStarted)
                    CandyTournamentController.Instance.IncreamentTournamentScore(sweets);
                break;
        }
    }

    /// <summary>
    /// A score can go to the league entry and to the tournament's own controller, each under its
    /// own condition. The league has one running tournament, so blasts and stars can't both be its
    /// entry.
    /// </summary>
    private static void CreditDirectly(int blasts, int sweets, int stars)
    {
        if (IsEntry(LeaderBoardTournaments.Blast)) LeagueManager.Instance.UpdateTournamentEntryScore(blasts);
        if (TournamentController.instance.isTournamentStarted) TournamentController.instance.IncreamentTournamentScore(blasts);
        if (CandyTournamentController.Instance.isTournamentStarted) CandyTournamentController.Instance.IncreamentTournamentScore(sweets);
        if (IsEntry(LeaderBoardTournaments.Star)) LeagueManager.Instance.UpdateTournamentEntryScore(stars);
        if (StarTournamentController.Instance.isTournamentStarted) StarTournamentController.Instance.IncreamentTournamentScore(stars);
    }

    private static void KeepForLater(string key, int score, bool isEntry, bool isRunning)
    {
        // The sum under the plain key grows from level to level, while the level's own key, such
        // as BlastTournamentScore_Level_12, is overwritten.
        var levelKey = string.Create(CultureInfo.InvariantCulture, $"{key}_Level_{UserProfile.CurrentLevel}");
        foreach (var counts in (bool[])[isEntry, isRunning])
        {
            if (!counts) continue;
            AddTo(key, score);
            Settings.SetInt(levelKey, score);
        }

        if (isEntry) LeagueManager.Instance.UpdateTournamentEntryScore(score);
    }

    /// <summary>A replay with more stars counts for the stars that are new.</summary>
    private static void CreditMoreStars(LevelData record, int stars)
    {
        // The league measures against the record, the star tournament against the stars the board
        // holds as previous. The record must still have its old stars here, so Complete raises
        // LevelStar only after this call.
        Credit(IsEntry(LeaderBoardTournaments.Star), stars - record.LevelStar, score => LeagueManager.Instance.UpdateTournamentEntryScore(score));
        Credit(StarTournamentController.Instance.isTournamentStarted, stars - GamePlay.instance!.previousLevelStars,
            score => StarTournamentController.Instance.IncreamentTournamentScore(score));

        static void Credit(bool isRunning, int more, Action<int> credit)
        {
            if (!isRunning || more <= 0) return;
            // Going from 1 star to 3 with 9 moves left gives 3 + 5 * 2 = 13.
            credit(MovePoints + PointsOfStar * more);
            EpisodeScreenManager.CallStarAnimationForStarTournament = UserProfile.CurrentLevel;
            Settings.SetInt("StarsToAnimate", more);
        }
    }

    /// <summary>
    /// The league must have this kind running and its entry count must have started; one alone
    /// isn't enough.
    /// </summary>
    private static bool IsEntry(LeaderBoardTournaments kind) =>
        LeagueManager._currentRunningTournament == kind && LeagueManager.Instance.DoEntryCountStarted;

    /// <summary>The gifts on coming levels begin with level 10, once, also without a connection.</summary>
    private static void StartGiftEvent()
    {
        // Any value but 0 means that the event has begun before, and ends the method.
        if (Settings.GetInt("GiftEventOffline") != 0) return;
        Settings.SetInt("GiftEventOffline", 1);
        Settings.SetText("GiftEventId", "0");
        var gifts = LevelGiftEventController.Instance;
        gifts.GiftEventRewards = "Rainbow_1,InfiniteLife_2;Rainbow_1,PlusThreeMoves_1,InfiniteLife_4;Rainbow_1,Rocket_1,BombPower_1,HammerPower_1,InfiniteLife_8";
        gifts.GiftEventCompletionTime = IpAddressManager.GetCurrentServerTime().AddHours(Constants.TournamentRuntimeInHours)
            .ToString("yyyy-MM-dd HH':'mm':'ss", CultureInfo.InvariantCulture);
        gifts.AssignLevelGiftEvent("1_2", "7_10", "15_18", 0, Constants.TournamentRuntimeInHours, true);
    }
}
