using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Moves that are left in a won level become specials, and all specials of the board go off.</summary>
public sealed partial class ClosingSequence
{
    private int radmNumm, remMovesCnt;

    /// <summary>The colour of each candy, 0 to 255, to tint effects with.</summary>
    private List<int> r = [44, 255, 123, 236, 37, 255, 255], g = [157, 120, 51, 228, 199, 66, 62],
        b = [252, 0, 12, 0, 0, 66, 248];

    /// <param name="powers">One for each move that was paid; there may be fewer candies.</param>
    private IEnumerator<Wait> SpendRemainingMoves(GamePlayUI screen, List<int> powers)
    {
        var candies = Grid.CellsWhere(cell => (cell.IsPlayable || CellCode.IsWired(cell._BlockType)) && HoldsKind(cell, ObjectKind.Candy));
        if (screen.moveCount > candies.Count)
        {
            screen.moveCount = candies.Count;
            screen.updateMovesCountText(screen.moveCount - 1, false);
        }

        var shown = ShownMoves(screen);
        if (shown == 0) screen.moveCount = 0;
        if (!ConvertsMoves(screen))
        {
            if (shown > 0) AddPoints(shown * PointsForMove);
            screen.updateMovesCountText(0, doHighLight: false);
            yield return Wait.Seconds(0.8f);
            yield break;
        }

        ShuffleGenericList(candies);
        for (var i = 0; i < powers.Count && !skipedLevelCompleteProcess; i++)
        {
            screen.updateMovesCountText(--shown, false);
            if (i < candies.Count && screen.txtMoves != null)
                StartRoutine(finalAnim(screen.txtMoves.Object, candies, i, powers[i]));
            yield return Wait.Seconds(0.1f);
        }

        screen.updateMovesCountText(0, doHighLight: false);
        if (!skipedLevelCompleteProcess) yield return Wait.Seconds(0.8f);
    }

    private static bool ConvertsMoves(GamePlayUI screen) =>
        (UserProfile.CurrentLevel >= FirstLevelWithConversions && screen.moveCount > 0)
        || UserProfile.RunningEvent.Length > 0 || UserProfile._SpecialModeTesting;

    /// <summary>A star flies from the counter to a candy and makes it a special.</summary>
    private IEnumerator<Wait> finalAnim(SceneObject objCounter, List<BlockManager> totalBlocks, int i, int powerId)
    {
        const float front = -9, flight = 0.6f, trailLife = 0.6f;
        remMovesCnt++;
        var cell = totalBlocks[i];
        radmNumm = cell._Candy == null || cell._Candy.Colour() == 0 ? Chance.Range(0, r.Count) : cell._Candy.Colour() - 1;
        var star = ParticleSpawner.ParticlePool.Spawn("remaining-moves-new", position: objCounter.Position with { Z = front });
        if (star != null)
        {
            Tint(star, new Color(fValue(r[radmNumm]), fValue(g[radmNumm]), fValue(b[radmNumm]), 1));
            star.GetOrAdd<SlerpTest3>().startAnimation(star.Position, cell._Block.Position with { Z = front });
            // Whoever skips the sequence may leave the level, and this routine with it, before the star lands.
            ParticleSpawner.ParticlePool.Despawn(star, flight + trailLife);
        }

        const int few = 6, every = 5, steps = 8;
        if (toatalRemainingMoves < few || remMovesCnt % every == 0)
            StartClip(GamePlaySounds.Rising(GamePlaySounds.instance.remMovesSound, toatalRemainingMoves < few ? remMovesCnt : remMovesCnt / every, steps));
        yield return Wait.Seconds(flight);
        if (skipedLevelCompleteProcess)
        {
            ParticleSpawner.ParticlePool.Despawn(star);
            yield break;
        }

        Board.Specials.trophySoundEnabel();
        yield return StartRoutine(Board.Specials.AddPowerEffectToCandy(cell, powerId, isFromSugercrush: true));
    }

    private static void Tint(SceneObject star, Color colour)
    {
        if (star.Get<ParticleView>() is { } particles) particles.Color = colour;
        if (star.Children.Count > 1 && star.Children[1].Get<TrailView>() is { } trail) trail.Color = colour;
    }

    internal bool isPowerFound() => Grid.FirstCell(IsReadyToFire) is not null;

    private static bool IsReadyToFire(BlockManager cell) =>
        cell.IsPlayable && cell._Candy != null && Trait.FiresAtTheEnd.Has(cell._Candy.Kind());

    /// <summary>Fires the specials of the board, and those that fall or are made meanwhile.</summary>
    private IEnumerator<Wait> TriggerAllPower()
    {
        List<(BlockManager, SceneObject)> before = [];
        while (Grid.CellsWhere(IsReadyToFire) is { Count: > 0 } cells)
        {
            var found = cells.ConvertAll(cell => (cell, cell._Candy!));
            // Something keeps them from going off; trying again would never end.
            if (found.SequenceEqual(before)) break;
            before = found;
            foreach (var cell in cells) affectedColumns.AddOnce(cell._ColumnID);
            Board.addToMatchedBlock(cells);
            yield return StartRoutine(Board.UpdateMatchBlocks(mode: 13));
            yield return StartRoutine(CheckAllAffectedColumns(true));
            if (skipedLevelCompleteProcess) yield break;
        }

        if (!GamePlayUI.instance!.isGamePaused && !gameComplete && !Board.gameOver) InputController.instance.EnableInput();
    }
}
