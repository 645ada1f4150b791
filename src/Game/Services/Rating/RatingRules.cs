namespace Pelloria.Game;

/// <summary>Judges by a player's earlier answers whether they may be asked to rate the game.</summary>
internal static class RatingRules
{
    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>
    /// There are three ways to refuse: not to like the game, to put the question off, and to say no to a rating. Who
    /// has used two of them is not asked again.
    /// </summary>
    internal static bool HasRefusedInTwoWays
    {
        get
        {
            int[] refusals = [RatingAnswers.DislikeCount, RatingAnswers.AskLaterCount, RatingAnswers.RefusalCount];
            return refusals.Count(times => times > 0) >= 2;
        }
    }

    /// <summary>
    /// The player has disliked the game, or refused to rate it, so often that they are not asked again either.
    /// </summary>
    internal static bool HasRefusedTooOften =>
        RatingAnswers.DislikeCount >= Remote.MostDislikes || RatingAnswers.RefusalCount >= Remote.MostRefusals;

    /// <summary>
    /// Enough sessions have passed since the player has put the question off, or has said that they don't like the
    /// game.
    /// </summary>
    internal static bool IsPauseOver
    {
        get
        {
            if (RatingAnswers.AskLaterCount > 0)
                return RatingAnswers.SessionsSinceAskLater >= Remote.SessionsWithoutRatingAfterAskLater;
            if (RatingAnswers.DislikeCount > 0)
                return RatingAnswers.SessionsSinceDislike >= Remote.SessionsWithoutRatingAfterDislike;
            return true;
        }
    }
}
