using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Mixes the sweets when the player has no move left, or uses a power for it: all fly to the middle of the board, three
/// of one colour are laid where they make a sure move, and the others are dealt by chance. This file has the course of
/// a shuffle; Shuffle.Plan.cs decides where the sweets will lie, Shuffle.Dealing.cs moves them.
/// </summary>
public sealed partial class Shuffle : PartOfBoard
{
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
        using var hold = Board.Busy.For(Shuffling);
        HintFinder.PauseHints();
        while (!IsBoardStill())
            yield return Wait.Frame;
        var hasLevelEnded = IsWon || LevelScreen.Instance == null || !LevelScreen.Instance!.IsLevelRunning;
        if (hasLevelEnded)
        {
            IsShuffling = false;
            yield break;
        }

        InputController.Instance.DisableInput();
        var notice = byPower ? null : ShowShuffleNotice();
        yield return Wait.Seconds(0.5f);
        while (Board.Turn.IsCascading)
            yield return Wait.Frame;
        StartClip(BoardClips.Instance.ShuffleBegins);

        var plan = MakePlan();
        // Nobody loses as long as the board may change by itself.
        for (var turn = 0; plan is null && BringsOtherSweets(turn); turn++)
        {
            yield return StartRoutine(
                Board.SnowOnBoard.IsFrozen ? Board.SnowOnBoard.ThawOneLayer() : Board.Conveyors.RunAll()
            );
            // What has fallen may have met the last goal.
            if (IsWon)
                break;
            plan = MakePlan();
        }

        if (plan is not null)
            yield return StartRoutine(LayAnew(plan, notice));
        else if (!IsWon)
            LoseWithoutMove();

        if (notice != null)
            Destroy(notice);
        IsShuffling = false;
        hold.Dispose();
        // This opens the input and looks for a move, or closes a level that was won meanwhile.
        // From then on the board is the player's: nothing may follow.
        var isWinOpen = IsWon && !Board.IsWinSettled;
        if (plan is not null || isWinOpen)
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    private void LoseWithoutMove()
    {
        Board.Outcome.Lose("txt_lostNoMove");
        // The window that shows the lost level opens only while the input is enabled.
        InputController.Instance.EnableInput();
    }

    /// <summary>
    /// Snow thaws by itself, and belts bring other sweets. Belts are tried a few times only, so that this ends.
    /// </summary>
    private bool BringsOtherSweets(int turn)
    {
        const int mostTurnsOfBelts = 5;
        return Board.SnowOnBoard.IsFrozen || (Board.Conveyors.HasBelts && turn < mostTurnsOfBelts);
    }

    private bool IsBoardStill() =>
        InputController.IsInputEnabled
        && !Board.Turn.IsCascading
        && CloudGateway.AllowsTouch
        && !Board.Busy.AnyBut(Shuffling);

    /// <summary>Moves all sweets to their new cells. What matches there by chance is cleared.</summary>
    private IEnumerator<Wait> LayAnew(Plan plan, SceneObject? notice)
    {
        ShuffleList(plan.OtherPieces);
        ShuffleList(plan.OtherCells);
        yield return StartRoutine(Gather(plan.MovePieces, plan.OtherPieces));
        StartClip(BoardClips.Instance.ShuffledDeal);
        yield return StartRoutine(Deal(plan));
        if (notice != null)
        {
            ShrinkNotice(notice);
            yield return Wait.Seconds(NoticeShrinkTime);
        }

        yield return Wait.Seconds(Board.MoveTime);
        yield return StartRoutine(Board.ResolveCascadeStep(finishMove: true));
    }
}
