using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on a tournament's button the player's place once their result has been sent, and until then the time that is
/// left. For other editions; nothing in this one calls it.
/// </summary>
public static class LeagueButtonRank
{
    /// <summary>
    /// Settings key: in spite of its name, not 0 once the result has been sent. Nothing in this edition sets it.
    /// </summary>
    private const string ResultSentKey = "IsPlayerNotSubmitedScore";

    public static void ShowPlaceOrTime(SceneObject button)
    {
        var isRanked = Settings.GetInt(ResultSentKey) != 0;
        button.ShowPart("img-timer-bg/txt-StartsIn", false);
        button.ShowPart("img-timer-bg/txt-EndsIn", !isRanked);
        button.ShowPart("img-timer-bg/txt-score", isRanked);
        button.ShowPart("img-timer-bg/img-rank-bg", isRanked);
    }
}
