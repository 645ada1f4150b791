using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The offer to play on after a lost level also lists what the player would lose in the events that run: points, stars,
/// a crown, a gift box. Each has a row with its icon.
/// </summary>
public sealed partial class RescueScreen
{
    private bool HasEvents => EventRows.Count > 0;

    /// <summary>The rows that are shown. They burst when the player refuses the offer.</summary>
    public List<SceneObject> EventRows { get; } = [];

    /// <summary>Holds a hidden row for each event.</summary>
    public SceneObject? ScrollContent;

    [Names(NameOf.Sound)]
    public string PuffSound = "";

    private void ShowEvents()
    {
        var board = Board.Instance;
        if (ScrollContent == null || board == null)
            return;
        ShowCrown();
        ShowGhosts(board.EventCounts.GhostCount);
        if (MapController.Instance == null || LevelScreen.IsSeasonLevel)
            return;
        ShowStars(board);
        ShowBlasts((int)MathF.Ceiling(board.EventCounts.BlastCount));
        ShowGift();
        ShowFiveLevels();
    }

    private void ShowCrown()
    {
        var trophies = TrophyTournamentManager.Instance;
        if (UserProfile.PlayedEventName.Length == 0 && trophies.IsStreakAtStake)
            ShowOnlyPart(ShowRow("Trophy"), "bg/Trophy", trophies.CurrentCrown.PartName());
    }

    private void ShowGhosts(int ghosts)
    {
        if (ghosts > 0 && GhostTournamentClock.Instance.RemainingTime > 0)
            ShowPoints("Ghost", ghosts + PointsInBank(GhostBank.Key));
    }

    private void ShowStars(Board board)
    {
        var stars = StarsAtStake(board);
        if (stars > 0 && StarTournamentClock.Instance.RemainingTime > 0)
            ShowPoints(
                "Star",
                StarCredits.PointsOfStar * stars + PointsInBank(LeagueBank.KeyOf(LeagueTournamentType.Star))
            );
    }

    /// <summary>In a level won before only new stars count.</summary>
    private static int StarsAtStake(Board board)
    {
        var record = LevelRecords.Find(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        return StarTournamentController.Instance.IsRunning && record is { LevelScore: > 0 }
            ? board.Score.Stars - record.LevelStar
            : board.Score.Stars;
    }

    private void ShowBlasts(int blasts)
    {
        if (blasts > 0 && BlastTournamentClock.Instance.RemainingTime > 0)
            ShowPoints("Blast", blasts + PointsInBank(LeagueBank.KeyOf(LeagueTournamentType.Blast)));
    }

    private void ShowGift()
    {
        var isRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        if (isRunning && LevelGiftEventController.Instance.BoxOf(UserProfile.CurrentLevel) is { } gift)
            ShowOnlyPart(ShowRow("Gift"), "bg/GiftBoxes", gift.GiftType.ToString());
    }

    /// <summary>Five levels have to be won in a row: the ones before this would be lost with it.</summary>
    private void ShowFiveLevels()
    {
        var wonLevels = UserProfile.CurrentLevel - 1;
        var isOneOfFive =
            UserProfile.PlayedEventName.Length > 0
            && TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5);
        if (!isOneOfFive || wonLevels == 0 || ShowRow("5_Level") is not { } row)
            return;
        row.Require("bg/Text")
            .Require<TextView>()
            .SetFormattedTextById("txt_level", new TextPlaceholder("###", Number(wonLevels) + "/5"));
    }

    /// <summary>What earlier ones of the five levels have brought would be lost, too.</summary>
    private static int PointsInBank(string bank) =>
        UserProfile.PlayedEventName == nameof(TournamentType.Level_5) ? Settings.GetInt(bank) : 0;

    // ---- Rows ----

    /// <returns>Null if this window has no such row.</returns>
    private SceneObject? ShowRow(string name)
    {
        var row = ScrollContent!.Find(name);
        if (row == null)
            return null;
        row.SetActive(true);
        EventRows.Add(row);
        return row;
    }

    private void ShowPoints(string name, int points)
    {
        var row = ShowRow(name);
        if (row != null)
            row.Require("bg/Text").Require<TextView>().Text = Number(points);
    }

    /// <summary>Shows one of the parts that lie at a path, and hides the others.</summary>
    private static void ShowOnlyPart(SceneObject? owner, string path, string name)
    {
        if (owner == null)
            return;
        foreach (var part in owner.Require(path).Children)
            part.SetActive(part.Name == name);
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
