using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Mixes the sweets when the player has no move left: all fly to the middle of the board, three of one colour are laid
/// where they make a sure move, and the others are dealt by chance.
/// </summary>
public sealed class Shuffle : BoardPart
{
    private ShufflePlanSearch Search => field ??= Create<ShufflePlanSearch>();

    private ShuffleDealer Dealing => field ??= Create<ShuffleDealer>();

    public bool IsShuffling { get; private set; }

    /// <summary>
    /// Waits until the board is still, then shuffles it. Without enough sweets for a move, the level is lost.
    /// </summary>
    internal IEnumerator<Wait> ShuffleBoard()
    {
        if (IsShuffling)
            yield break;
        Log.Info("The board is shuffled");
        IsShuffling = true;
        using (Board.Busy.For(Shuffling))
        {
            HintFinder.PauseHints();
            while (!IsBoardStill())
                yield return Wait.Frame;

            // The level may have ended while this waited.
            if (!IsLevelRunning)
            {
                IsShuffling = false;
                yield break;
            }

            yield return StartRoutine(RunShuffle());
            IsShuffling = false;
        }

        var hasLostLevel = Search.Plan is null && !Board.IsJustWon;
        if (hasLostLevel)
            yield break;
        // The end of a move opens the input and looks for a move, or closes a level that was won meanwhile.
        yield return StartRoutine(Board.EndMove(countMove: false));
    }

    private bool IsLevelRunning => !IsWon && LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;

    private bool IsBoardStill() =>
        InputController.IsInputEnabled
        && !Board.Cascade.IsCascading
        && CloudWait.AllowsTouch
        && !Board.Busy.AnyExcept(Shuffling);

    private IEnumerator<Wait> RunShuffle()
    {
        const float pauseBeforeShuffle = 0.5f;

        InputController.Instance.DisableInput();
        var notice = ShuffleNotice.Show();
        yield return Wait.Seconds(pauseBeforeShuffle);
        while (Board.Cascade.IsCascading)
            yield return Wait.Frame;

        PlaySound(BoardClips.Instance.ShuffleBegins);
        yield return StartRoutine(Search.Run());
        if (Search.Plan is { } plan)
            yield return StartRoutine(DealPlan(plan, notice));
        else if (!IsWon)
            LoseWithoutMove();
        if (notice != null)
            Destroy(notice);
    }

    private void LoseWithoutMove()
    {
        Board.Outcome.Lose("txt_lostNoMove");
        // The window that shows the lost level opens only while the input is enabled.
        InputController.Instance.EnableInput();
    }

    /// <summary>Moves all sweets to their new cells. What matches there by chance is cleared.</summary>
    private IEnumerator<Wait> DealPlan(ShufflePlan plan, SceneObject? notice)
    {
        ShuffleList(plan.OtherPieces);
        ShuffleList(plan.OtherCells);
        yield return StartRoutine(Dealing.Gather(plan.MovePieces, plan.OtherPieces));
        PlaySound(BoardClips.Instance.ShuffledDeal);
        yield return StartRoutine(Dealing.Deal(plan));
        if (notice != null)
        {
            ShuffleNotice.Shrink(notice);
            yield return Wait.Seconds(ShuffleNotice.ShrinkTime);
        }

        yield return Wait.Seconds(Board.MoveTime);
        yield return StartRoutine(Board.ResolveCascadeStep(finishMove: true));
    }
}
