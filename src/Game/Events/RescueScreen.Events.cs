using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player would lose with this level: points, stars, a crown, a gift.</summary>
public sealed partial class RescueScreen
{
    public bool isThereAnyEvent;

    /// <summary>The rows that are shown; they burst when the offer is refused.</summary>
    public List<SceneObject> DestroyCollection = [];

    public SceneObject? ScrollContent;

    [Names(NameOf.Sound)]
    public string icon_Puff_Sound = "";

    private void SetEventData()
    {
        var board = GamePlay.instance;
        if (ScrollContent == null || board == null) return;
        var (theme, level, map) = (UserProfile.RunningEvent, UserProfile.CurrentLevel, EpisodeScreenManager.instance);
        var isOnRoad = map != null && !GamePlayUI.IsMapSpecial;
        var running = TournamentManager.Instance.CurrentActiveTournaments;

        if (theme.Length == 0 && TrophyTournamentManager.Instance.isTrophyProgressStart)
            ShowOne(ShowRow("Trophy"), "bg/Trophy", Number(TrophyTournamentManager.Instance.GetCurrentTrophyNO(true)));
        if (CandyTournamentTimerController.Instance.TournamentRemainingTime > 0 && board.EventCounts.SeasonTournamentCounter > 0)
            ShowRow("Ghost", board.EventCounts.SeasonTournamentCounter + KeptFor(CandyTournamentController.BankKey));
        if (isOnRoad)
        {
            var stars = StarsAtStake(board, theme);
            if (stars > 0 && StarTournamentTimerController.Instance.TournamentRemainingTime > 0)
                ShowRow("Star", EventCredits.PointsOfStar * stars + KeptFor(LeagueManager.BankKey(LeaderBoardTournaments.Star)));
            if (TournamentTimerController.Instance.TournamentRemainingTime > 0 && board.EventCounts.TournamentBlastCounter > 0)
                ShowRow("Blast", (int)MathF.Ceiling(board.EventCounts.TournamentBlastCounter) + KeptFor(LeagueManager.BankKey(LeaderBoardTournaments.Blast)));
            if (LevelGiftEventTimerController.Instance.RemainingTime > 0 && LevelGiftEventController.Instance.lstLevelGiftDetails.Find(gift => gift.Level == level) is { GiftType: not GiftboxType.None } gift)
                ShowOne(ShowRow("Gift"), "bg/GiftBoxes", gift.GiftType is GiftboxType.Silver or GiftboxType.Gold ? gift.GiftType.ToString() : "Wood");
            if (theme.Length > 0 && running.Contains(TournamentTypes.Level_5) && level != 1 && ShowRow("5_Level") is { } five)
                five.Require("bg/Text").Require<TextView>().setFormattedTextWithID("txt_level", new TextFormation("###", Number(level - 1) + "/5"));
        }

        isThereAnyEvent = DestroyCollection.Count > 0;

        // In the tournament over five levels points are kept aside until its end.
        int KeptFor(string key) => theme == nameof(TournamentTypes.Level_5) ? Settings.GetInt(key) : 0;
    }

    /// <summary>In a level won before only new stars count.</summary>
    private static int StarsAtStake(GamePlay board, string theme)
    {
        var record = UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, theme);
        return StarTournamentController.Instance.isTournamentStarted && record is { LevelScore: > 0 }
            ? board.Score.Stars - record.LevelStar
            : board.Score.Stars;
    }

    private SceneObject? ShowRow(string name)
    {
        var row = ScrollContent!.Find(name);
        if (row == null) return null;
        row.SetActive(true);
        DestroyCollection.Add(row);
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
