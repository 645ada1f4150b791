using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For editions in which the game itself asks players whether they like it, and whether they would rate it. Its windows
/// tell <see cref="RatingManager"/> the answers. This edition asks through <see cref="StoreReviewManager"/> instead,
/// and calls nothing here.
/// </summary>
public static class EditionRating
{
    /// <summary>Whether a player has said that they like the game, and was not asked to rate it since.</summary>
    public static bool ShouldShowRateUsPopup() => Settings.GetInt(RatingManager.DueKey) != 0;

    /// <summary>Asks whether the player likes the game, or to rate it if they have said so before.</summary>
    public static void AskIfDue()
    {
        if (!RatingManager.Instance.DecideWhetherToAsk())
            return;
        if (RatingAnswers.LikesGame)
            ShowRateUsPopup();
        else
            Open("LoveOurGame");
    }

    /// <summary>Asks the player to rate the game, whenever that was last.</summary>
    public static void ShowRateUsPopup()
    {
        if (!Internet.IsReachable)
            return;
        RatingManager.Instance.NoteAsked();
        Open("RateusScreen");
    }

    public static void ShowFeedbackPopup() => Open("FeedbackScreen");

    private static void Open(string window) => ScreenStack.Instance.OpenScreen(window);

    /// <summary>Asks everybody anew, and counts sessions from the start.</summary>
    public static void ResetFlowAndStartAgain()
    {
        RatingAnswers.ForgetLikesAndDislikes();
        foreach (var key in (string[])[RatingManager.RatedKey, RatingManager.DueKey, SessionManager.CountKey])
            Settings.SetInt(key, 0);
    }
}
