using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The rows in the offer to play on that list what the player would lose in the events that run: points, stars, a
/// crown, a gift box. Made again each time that the offer opens.
/// </summary>
/// <param name="rows">Holds a hidden row for each event.</param>
internal sealed class EventsAtStake(SceneObject rows)
{
    private readonly List<SceneObject> shown = [];

    /// <returns>The rows that are shown now.</returns>
    public List<SceneObject> Show(Board board)
    {
        ShowCrown();
        ShowGhosts(board.EventCounts.GhostCount);
        if (MapController.Instance == null || LevelScreen.IsSeasonLevel)
            return shown;
        ShowStars(StarsAtStake(board));
        ShowBlasts((int)MathF.Ceiling(board.EventCounts.BlastCount));
        ShowGift();
        ShowFiveLevels();
        return shown;
    }

    private void ShowCrown()
    {
        var trophies = TrophyTournamentManager.Instance;
        if (UserProfile.PlayedEventName.Length == 0 && trophies.IsStreakAtStake && ShowRow("Trophy") is { } row)
            row.Require("bg/Trophy").ShowCrown(trophies.CurrentCrown);
    }

    private void ShowGhosts(int ghosts)
    {
        if (ghosts > 0 && GhostTournamentClock.Instance.RemainingTime > 0)
            ShowPoints("Ghost", ghosts, GhostBank.Key);
    }

    private void ShowStars(int stars)
    {
        if (stars > 0 && StarTournamentClock.Instance.RemainingTime > 0)
            ShowPoints("Star", StarCredits.PointsOfStar * stars, LeagueBank.KeyOf(LeagueTournamentType.Star));
    }

    /// <summary>In a level won before only new stars count.</summary>
    private static int StarsAtStake(Board board)
    {
        var record = LevelRecords.Find(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        var starsBefore = record is { LevelScore: > 0 } ? record.LevelStar : 0;
        return StarTournamentController.Instance.IsRunning ? board.Score.Stars - starsBefore : board.Score.Stars;
    }

    private void ShowBlasts(int blasts)
    {
        if (blasts > 0 && BlastTournamentClock.Instance.RemainingTime > 0)
            ShowPoints("Blast", blasts, LeagueBank.KeyOf(LeagueTournamentType.Blast));
    }

    private void ShowGift()
    {
        var isRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        if (!isRunning || LevelGiftEventController.Instance.BoxOf(UserProfile.CurrentLevel) is not { } gift)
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
        const int levels = 5;
        var wonLevels = UserProfile.CurrentLevel - 1;
        var isOneOfFive = UserProfile.PlayedEventName.Length > 0 && TimedEvents.Instance.HasFiveLevels;
        if (!isOneOfFive || wonLevels == 0 || ShowRow("5_Level") is not { } row)
            return;
        row.Require("bg/Text").Require<TextView>().SetFormattedTextById("txt_level", $"{wonLevels}/{levels}");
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

    /// <param name="pointsOfLevel">What this level would bring.</param>
    /// <param name="bank">What earlier ones of the five levels have put there would be lost, too.</param>
    private void ShowPoints(string name, int pointsOfLevel, string bank)
    {
        if (ShowRow(name) is not { } row)
            return;
        var isOneOfFive = UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);
        var points = pointsOfLevel + (isOneOfFive ? Settings.GetInt(bank) : 0);
        row.Require("bg/Text").Require<TextView>().Text = points.ToString(CultureInfo.InvariantCulture);
    }
}
