using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What queued cells bring together, before each of them is cleared (<see cref="Clearing"/>): a sound, points for
/// pretzels, and what water drops and counters do.
/// </summary>
public sealed class BatchClearEffects : BoardPart
{
    private BurstSounds BurstSounds => field ??= Create<BurstSounds>();

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PretzelPoints = 250;

    internal IEnumerator<Wait> Apply(IReadOnlyList<Cell> cells)
    {
        RevealScore();
        foreach (var cell in cells)
            if (HoldsKind(cell, PieceKind.Pretzel))
                AddPoints(PretzelPoints);
        BurstSounds.Play(cells);
        Board.Cascade.MarkStepCleared();

        // Of drops and counters, a match has only one kind.
        var collected = cells.Select(KindOn).FirstOrDefault(kind => kind is PieceKind.WaterDrop or PieceKind.Counter);
        if (collected == PieceKind.WaterDrop)
            yield return StartRoutine(Board.WaterDrops.PourMatched());
        else if (collected == PieceKind.Counter)
            yield return StartRoutine(Board.Counters.BurstMatched());
    }

    /// <summary>
    /// The score is seen from the first match on, with the points that this match has brought already.
    /// </summary>
    private void RevealScore()
    {
        if (Board.Score.IsRevealed)
            return;
        Board.Score.Reveal();
        if (Board.Score.Points > 0)
            Board.Score.Refresh();
    }
}
