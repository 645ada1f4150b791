using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the small gift that some levels bring at their start, around the time when the player is asked for a review.
/// </summary>
internal static class StartGift
{
    /// <summary>Waits until the player has the board and nothing moves on it.</summary>
    internal static IEnumerator<Wait> ShowIfDue(LevelScreen screen)
    {
        const float pause = 0.5f,
            whileCrownPowersArePlaced = 4,
            untilAllHasLanded = 0.8f;
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        var comesWithReview = isOnRoad && StoreReviewManager.Instance.PrepareReviewIfDue(UserProfile.CurrentLevel);
        if (!comesWithReview)
            yield break;

        while (!screen.HasBoardEntered)
            yield return Wait.Frame;

        var hasCrownPowers = LevelController.Instance != null && LevelController.Instance.CrownPowers.Count > 0;
        yield return Wait.Seconds(pause + (hasCrownPowers ? whileCrownPowersArePlaced : 0));

        // The gift must cover neither a lesson nor the move that ends one.
        var board = Board.Instance;
        while (IsStillPlayed(board) && !IsFree(board!))
            yield return Wait.Frame;
        var canCome = IsStillPlayed(board) && LevelController.Instance != null && Internet.IsReachable;
        if (!canCome || !ReviewGift.IsDue)
            yield break;

        // A quick player would make the next move before the last blast has landed, so the input waits for the gift.
        InputController.Instance.DisableInputFor(untilAllHasLanded);
        yield return Wait.Seconds(untilAllHasLanded);
        if (IsStillPlayed(board) && !board!.Goals.AreObjectivesMet())
            ScreenStack.Instance.OpenScreen("InGameReviewRewards");
    }

    private static bool IsFree(Board board) => board.LessonCourse.Lesson is null && InputController.IsInputEnabled;

    private static bool IsStillPlayed(Board? board) => board != null && !board.IsWon;
}
