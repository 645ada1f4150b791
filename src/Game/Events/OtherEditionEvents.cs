using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What only other editions of the game need of events. Nothing in this one calls it.</summary>
public static class OtherEditionEvents
{
    /// <summary>The gift box that the player earns with the first win of a level.</summary>
    public static GiftBoxType GetBoxType(int levelNumber) =>
        LevelGiftEventController.Instance.BoxOf(levelNumber)?.GiftType ?? GiftBoxType.None;

    /// <summary>What the treasure of a running tournament over five or ten levels holds.</summary>
    public static List<RewardItem> GetTournamentRewards(TimedEventKind type) =>
        TimedEvents.IsLevelKind(type) && TimedEvents.Instance.RunningEvents.Contains(type)
            ? LevelTournamentManager.Instance.CurrentTournament.Rewards
            : [];

    /// <summary>
    /// Shows on a tournament's button the player's place, once their result has been sent, and until then the time that
    /// is left.
    /// </summary>
    public static void ShowPlaceOrTime(SceneObject button)
    {
        // Those editions set it when the result is sent, though its name says the opposite.
        const string resultSentKey = "IsPlayerNotSubmitedScore";
        var isResultSent = Settings.GetInt(resultSentKey) != 0;
        button.ShowPart("img-timer-bg/txt-StartsIn", false);
        button.ShowPart("img-timer-bg/txt-EndsIn", !isResultSent);
        button.ShowPart("img-timer-bg/txt-score", isResultSent);
        button.ShowPart("img-timer-bg/img-rank-bg", isResultSent);
    }
}
