using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Mixes the sweets when the player has no move left, or uses a power for it: all fly to the middle of the board, three
/// of one colour are laid where they make a sure move, and the others are dealt by chance.
/// </summary>
public sealed class Shuffle : PartOfBoard
{
    /// <summary>How the sweets are laid anew: each shuffle makes a plan. Null if there is no way to do it.</summary>
    private ShufflePlan? plan;

    private ShuffleDealing Dealing => field ??= Create<ShuffleDealing>();

    public bool IsShuffling { get; private set; }

    /// <summary>
    /// Waits until the board is still, then shuffles it. Without enough sweets for a move, the level is lost.
    /// </summary>
    /// <param name="byPower">The player has used the shuffle power: moves may be left, and no notice says
    /// otherwise.</param>
    internal IEnumerator<Wait> ShuffleBoard(bool byPower)
    {
        Log.Info($"ShuffleBoard - {IsShuffling}");
        if (IsShuffling)
            yield break;
        IsShuffling = true;
        bool hasLevelEnded;
        using (Board.Busy.For(Shuffling))
        {
            HintFinder.PauseHints();
            while (!IsBoardStill())
                yield return Wait.Frame;
            hasLevelEnded = IsWon || LevelScreen.Instance == null || !LevelScreen.Instance.IsLevelRunning;
            if (!hasLevelEnded)
                yield return StartRoutine(Mix(byPower));
            IsShuffling = false;
        }

        // This opens the input and looks for a move, or closes a level that was won meanwhile.
        // From then on the board is the player's: nothing may follow.
        var isWinOpen = IsWon && !Board.IsWinSettled;
        if (!hasLevelEnded && (plan is not null || isWinOpen))
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    private bool IsBoardStill() =>
        InputController.IsInputEnabled
        && !Board.Cascade.IsCascading
        && CloudWait.AllowsTouch
        && !Board.Busy.AnyBut(Shuffling);

    private IEnumerator<Wait> Mix(bool byPower)
    {
        const float pauseBeforeShuffle = 0.5f;

        InputController.Instance.DisableInput();
        var notice = byPower ? null : ShuffleNotice.Show();
        yield return Wait.Seconds(pauseBeforeShuffle);
        while (Board.Cascade.IsCascading)
            yield return Wait.Frame;

        StartClip(BoardClips.Instance.ShuffleBegins);
        yield return StartRoutine(FindPlan());
        if (plan is not null)
            yield return StartRoutine(LayAnew(plan, notice));
        else if (!IsWon)
            LoseWithoutMove();
        if (notice != null)
            Destroy(notice);
    }

    /// <summary>
    /// Nobody loses as long as the board may change by itself. So the plan may take some turns of it.
    /// </summary>
    private IEnumerator<Wait> FindPlan()
    {
        plan = ShufflePlan.Make(Grid);
        for (var turn = 0; plan is null && BringsOtherSweets(turn); turn++)
        {
            yield return StartRoutine(Board.SnowThaw.IsDue ? Board.SnowThaw.ThawOneLayer() : Board.Conveyors.RunAll());
            // What has fallen may have met the last goal.
            if (IsWon)
                yield break;
            plan = ShufflePlan.Make(Grid);
        }
    }

    /// <summary>
    /// Snow thaws by itself, and belts bring other sweets. Belts are tried a few times only, so that this ends.
    /// </summary>
    private bool BringsOtherSweets(int turn)
    {
        const int mostTurnsOfBelts = 5;
        return Board.SnowThaw.IsDue || (Board.Conveyors.AreInLevel && turn < mostTurnsOfBelts);
    }

    private void LoseWithoutMove()
    {
        Board.Outcome.Lose("txt_lostNoMove");
        // The window that shows the lost level opens only while the input is enabled.
        InputController.Instance.EnableInput();
    }

    /// <summary>Moves all sweets to their new cells. What matches there by chance is cleared.</summary>
    private IEnumerator<Wait> LayAnew(ShufflePlan plan, SceneObject? notice)
    {
        ShuffleList(plan.OtherPieces);
        ShuffleList(plan.OtherCells);
        yield return StartRoutine(Dealing.Gather(plan.MovePieces, plan.OtherPieces));
        StartClip(BoardClips.Instance.ShuffledDeal);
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
