using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The rows in the offer to play on that list what the player would lose in the events that run: points, stars, a
/// crown, a gift box.
/// </summary>
/// <param name="rows">Holds a hidden row for each event.</param>
internal sealed class EventsAtStake(SceneObject rows)
{
    private readonly List<SceneObject> shown = [];

    private static bool IsOnRoad => UserProfile.PlayedEventName.Length == 0;

    /// <returns>The rows that are shown now.</returns>
    public List<SceneObject> Show(Board board)
    {
        ShowCrown();
        ShowPoints("Ghost", board.EventCounts.GhostCount, GhostTournamentClock.Instance, GhostBank.Bank);
        // Levels of seasons count for ghosts only.
        var countsForAll = MapController.Instance != null && !LevelScreen.IsSeasonLevel;
        if (countsForAll)
        {
            ShowLeaguePoints(board);
            ShowGift();
            ShowFiveLevels();
        }

        return shown;
    }

    private void ShowLeaguePoints(Board board)
    {
        var newStars = StarCredits.CountNewStars(board, UserProfile.PlayedEventName);
        var starPoints = StarCredits.PointsOfStar * newStars;
        var blasts = (int)MathF.Ceiling(board.EventCounts.BlastCount);
        ShowPoints("Star", starPoints, StarTournamentClock.Instance, LeagueBank.Of(LeagueTournamentType.Star));
        ShowPoints("Blast", blasts, BlastTournamentClock.Instance, LeagueBank.Of(LeagueTournamentType.Blast));
    }

    // ---- Rows ----

    /// <returns>Null if this window has no such row.</returns>
    private SceneObject? ShowRow(string name)
    {
        var row = rows.Find(name);
        if (row == null)
            return null;
        row.SetActive(true);
        shown.Add(row);
        return row;
    }

    /// <summary>Shows the points for a tournament, if it runs and this level has brought any.</summary>
    /// <param name="bank">Holds the points of earlier levels of the five, which would be lost, too.</param>
    private void ShowPoints(string name, int pointsOfLevel, ISlotClock clock, PointBank bank)
    {
        if (pointsOfLevel <= 0 || clock.RemainingTime <= 0 || ShowRow(name) is not { } row)
            return;
        var isOneOfFive = UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);
        var points = pointsOfLevel + (isOneOfFive ? bank.Sum : 0);
        row.Require("bg/Text").Require<TextView>().Text = points.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowCrown()
    {
        var trophies = TrophyTournamentManager.Instance;
        if (IsOnRoad && trophies.IsStreakAtStake && ShowRow("Trophy") is { } row)
            row.Require("bg/Trophy").ShowCrown(trophies.CurrentCrown);
    }

    private void ShowGift()
    {
        var isRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        if (!isRunning || LevelGiftEventController.Instance.FindBox(UserProfile.CurrentLevel) is not { } gift)
            return;
        if (ShowRow("Gift") is not { } row)
            return;
        foreach (var box in row.Require("bg/GiftBoxes").Children)
            box.SetActive(box.Name == gift.GiftType.ToString());
    }

    /// <summary>
    /// Five levels have to be won in a row: with the third, the two before it would be lost, too. The row says "2/5".
    /// </summary>
    private void ShowFiveLevels()
    {
        var levels = LevelTournament.LevelCountOf(TimedEventKind.Level_5);
        var wonLevels = UserProfile.CurrentLevel - 1;
        var isOneOfFive = !IsOnRoad && TimedEvents.Instance.HasFiveLevels;
        if (!isOneOfFive || wonLevels == 0 || ShowRow("5_Level") is not { } row)
            return;
        row.Require("bg/Text").Require<TextView>().SetFormattedTextById("txt_level", $"{wonLevels}/{levels}");
    }
}
