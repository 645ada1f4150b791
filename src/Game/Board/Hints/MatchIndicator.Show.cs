using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How a hint looks: the sweets of one move ask to be swapped.</summary>
public partial class MatchIndicator
{
    private const string Highlight = "CandyHightLight";
    private const float ShowTime = 5;

    /// <summary>So much jelly is easy to see; with less of it, it flashes.</summary>
    private const int MuchJelly = 7;

    private static bool IsPoppingUp => GamePlayUI.instance != null && GamePlayUI.instance!.isBoardIn && !GamePlay.instance!.boardMoveAnimDone;

    private static IEnumerable<BlockManager> Cells => GamePlay.instance!.Grid;

    /// <summary>Shows a move for a while, then ends it and asks for the next one.</summary>
    public IEnumerator<Wait> showMatch()
    {
        possibleMovee = ChooseMove();
        if (possibleMovee is not { } move) yield break;
        foreach (var cell in Cells)
            if (cell._BlockType is >= CellCode.FirstWired and <= CellCode.Tray) StopHighlight(cell);
        isSoundPlayed = true;
        foreach (var cell in CellsOf(move)) StartHighlight(cell);
        yield return Wait.Seconds(ShowTime);

        var board = GamePlay.instance!;
        if (board.Goals.IsOpen(Objective.Jelly))
        {
            if (board.Jelly.Left >= MuchJelly) yield return Wait.Seconds(2);
            FlashJelly();
        }

        CheckingForObjective();
        yield return StartRoutine(nameof(StopPossibleMoves), true);
    }

    /// <summary>The most rewarding kind of move there is; of plain ones, rather one that breaks jelly.</summary>
    private MatchMaker? ChooseMove()
    {
        foreach (var moves in (List<MatchMaker>[])
            [PowerProbability, ButterflyMatchProbalility, BombMatchProbalility, FourMatchProbability, StripeMatchProbability])
            if (moves.Count > 0) return Chance.Pick(moves);
        if (NormalMatchProbability.Count == 0) return null;
        var onJelly = GamePlay.instance!.Goals.IsOpen(Objective.Jelly)
            ? NormalMatchProbability.Find(move => move.SwapingBlock is { } swap && JellyOf(swap) != null)
            : null;
        return onJelly ?? Chance.Pick(NormalMatchProbability);
    }

    /// <summary>The cells whose sweets take part, without the one that only makes way.</summary>
    private static IEnumerable<BlockManager> CellsOf(MatchMaker move)
    {
        if (move.MatchingBlocks is { } others) return [move.CurrentBlock, .. others];
        return move.SwapingBlock is { } partner ? [move.CurrentBlock, partner] : [move.CurrentBlock];
    }

    private static void StartHighlight(BlockManager cell)
    {
        Play(cell._Candy);
        if (CellCode.IsWired(cell._BlockType) && cell._BlockOuterSprite != null) Play(cell._BlockOuterSprite.Object);
    }

    private static void Play(SceneObject? part)
    {
        var animation = part == null ? null : part.Get<FrameAnimation>();
        if (animation != null && animation.Has(Highlight)) animation.Play(Highlight);
    }

    private static void StopHighlight(BlockManager cell)
    {
        Stop(cell._Candy);
        if (CellCode.IsWired(cell._BlockType) && cell._BlockOuterSprite != null) Stop(cell._BlockOuterSprite.Object);
    }

    private static void Stop(SceneObject? part)
    {
        var animation = part == null ? null : part.Get<FrameAnimation>();
        if (animation != null && animation.Playing == Highlight) animation.Stop();
    }

    /// <summary>Ends the highlight of the shown move, whatever stands on its cells now.</summary>
    private void ClearHighlights()
    {
        // Sweets that have not popped up yet stay small: a quick player swipes before.
        if (GamePlay.instance == null || IsPoppingUp) return;
        if (possibleMovee is { } move)
        {
            foreach (var cell in CellsOf(move))
            {
                StopHighlight(cell);
                if (cell._Candy != null) GamePlay.instance.setCandyScale(cell._Candy);
            }
        }

        foreach (var cell in Cells)
            if (cell.IsPlayable && cell._Candy != null && cell._Candy.IsKind(ObjectKind.Candy)) cell._Candy.LocalScale = Vector3.One;
    }

    private static highlight_jelly? JellyOf(BlockManager cell) =>
        cell._BlockInnerSprite != null && cell._BlockInnerSprite.Object.ActiveInTree
            ? cell._BlockInnerSprite.Object.Get<highlight_jelly>()
            : null;

    private static void FlashJelly()
    {
        foreach (var cell in Cells)
        {
            if (JellyOf(cell) is not { } jelly) continue;
            jelly.StopRoutine("HighlightObj");
            jelly.StartRoutine("HighlightObj");
        }
    }
}
