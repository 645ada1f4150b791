using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player would lose with this level: points, stars, a crown, a gift.</summary>
public sealed partial class RescueScreen
{
    private bool HasEvents => EventRows.Count > 0;

    /// <summary>The rows that are shown; they burst when the offer is refused.</summary>
    public List<SceneObject> EventRows { get; } = [];

    public SceneObject? ScrollContent;

    [Names(NameOf.Sound)]
    public string PuffSound = "";

    private void ShowEvents()
    {
        var board = Board.Instance;
        if (ScrollContent == null || board == null) return;
        var (theme, level, map) = (UserProfile.PlayedEventName, UserProfile.CurrentLevel, MapController.Instance);
        var isOnRoad = map != null && !LevelScreen.IsThemeLevel;
        var running = TournamentManager.Instance.RunningEvents;

        if (theme.Length == 0 && TrophyTournamentManager.Instance.IsStreakAtStake)
            ShowOne(ShowRow("Trophy"), "bg/Trophy", Number(TrophyTournamentManager.Instance.GetCrown(true)));
        if (GhostTournamentClock.Instance.RemainingTime > 0 && board.EventCounts.GhostCount > 0)
            ShowRow("Ghost", board.EventCounts.GhostCount + KeptFor(GhostTournamentController.BankKey));
        if (isOnRoad)
        {
            var stars = StarsAtStake(board, theme);
            if (stars > 0 && StarTournamentClock.Instance.RemainingTime > 0)
                ShowRow("Star", EventCredits.PointsOfStar * stars + KeptFor(LeagueManager.BankKey(LeagueTournamentType.Star)));
            if (BlastTournamentClock.Instance.RemainingTime > 0 && board.EventCounts.BlastCount > 0)
                ShowRow("Blast", (int)MathF.Ceiling(board.EventCounts.BlastCount) + KeptFor(LeagueManager.BankKey(LeagueTournamentType.Blast)));
            if (LevelGiftEventClock.Instance.RemainingTime > 0 && LevelGiftEventController.Instance.BoxOf(level) is { GiftType: not GiftBoxType.None } gift)
                ShowOne(ShowRow("Gift"), "bg/GiftBoxes", gift.GiftType is GiftBoxType.Silver or GiftBoxType.Gold ? gift.GiftType.ToString() : "Wood");
            if (theme.Length > 0 && running.Contains(TournamentType.Level_5) && level != 1 && ShowRow("5_Level") is { } five)
                five.Require("bg/Text").Require<TextView>().SetFormattedTextById("txt_level", new TextPlaceholder("###", Number(level - 1) + "/5"));
        }


        // In the tournament over five levels points are kept aside until its end.
        int KeptFor(string key) => theme == nameof(TournamentType.Level_5) ? Settings.GetInt(key) : 0;
    }

    /// <summary>In a level won before only new stars count.</summary>
    private static int StarsAtStake(Board board, string theme)
    {
        var record = UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, theme);
        return StarTournamentController.Instance.IsRunning && record is { LevelScore: > 0 }
            ? board.Score.Stars - record.LevelStar
            : board.Score.Stars;
    }

    private SceneObject? ShowRow(string name)
    {
        var row = ScrollContent!.Find(name);
        if (row == null) return null;
        row.SetActive(true);
        EventRows.Add(row);
        return row;
    }

    private void ShowRow(string name, int points)
    {
        var row = ShowRow(name);
        if (row != null) row.Require("bg/Text").Require<TextView>().Text = Number(points);
    }

    /// <summary>Shows one of the parts at a path.</summary>
    private static void ShowOne(SceneObject? owner, string path, string name)
    {
        if (owner == null) return;
        foreach (var part in owner.Require(path).Children) part.SetActive(part.Name == name);
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
