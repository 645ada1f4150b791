using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the cells that an armed power fits: they are lifted out of the darkness that lies over the board, and their
/// sweets wobble.
/// </summary>
internal sealed class AimTargets
{
    /// <summary>Degrees to either side.</summary>
    private const float WobbleAngle = 9;

    private const float WobbleTime = 0.2f,
        FadeTime = 0.2f,
        ReturnTime = 0.3f;

    /// <summary>How much is seen of jelly that the power does not reach.</summary>
    private const float FaintAlpha = 0.35f;

    /// <summary>What stands above the darkness, with the layer where it belongs.</summary>
    private readonly List<(SceneObject Part, int Layer)> lifted = [];

    private readonly List<(SceneObject Target, TweenHandle Wobble)> wobbling = [];

    /// <summary>Jelly that the power does not reach, for no sweet lies on it.</summary>
    private readonly List<GroupAlpha> dimmed = [];

    internal bool HasAnythingLifted => lifted.Count > 0;

    /// <param name="strike">Says which cells light up, what wobbles there, and which of them the power fits.</param>
    internal void Show(Grid grid, Strike strike)
    {
        foreach (var cell in grid)
        {
            if (!strike.IsHighlighted(cell))
                continue;
            LiftOutAllOn(cell);
            if (strike.WobblingPart(cell) is { } target)
                Wobble(target);
            var isJellyOutOfReach = CellCode.IsVacant(cell.Code) && !strike.Fits(cell);
            if (isJellyOutOfReach)
                DimCell(cell);
        }
    }

    private void LiftOutAllOn(Cell cell)
    {
        foreach (var part in PartsOn(cell))
            LiftOut(part);
        if (cell.Piece != null)
            LiftOut(cell.Piece);
    }

    private static IEnumerable<SceneObject> PartsOn(Cell cell) =>
        cell.Tile.Children.Where(part => !IsGroundOrFrame(part));

    private static bool IsGroundOrFrame(SceneObject part) =>
        part.Name is Cell.TilePicture or Cell.AreaFrame || BoardFrame.IsPartOfFrame(part);

    /// <summary>
    /// The aim has ended: sweets lie still, and jelly is seen again. Only what was lifted stays above the darkness,
    /// until that has gone (<see cref="RestoreLifted"/>).
    /// </summary>
    internal void EndShow()
    {
        StopWobbling();
        RestoreDimmed();
    }

    // ---- Above the darkness ----

    internal void LiftOut(SceneObject target)
    {
        foreach (var part in target.SelfAndDescendants())
        {
            lifted.Add((part, part.Layer));
            part.Layer = Board.LitLayer;
        }
    }

    /// <summary>Puts everything back into the layer where it was.</summary>
    internal void RestoreLifted()
    {
        foreach (var (part, layer) in lifted)
            if (part != null)
                part.Layer = layer;
        lifted.Clear();
    }

    // ---- Wobbling sweets, faint jelly ----

    private void Wobble(SceneObject target)
    {
        target.LocalAngle = WobbleAngle;
        var wobble = target.DoLocalRotate(-WobbleAngle, WobbleTime).SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);
        wobbling.Add((target, wobble));
    }

    private void StopWobbling()
    {
        foreach (var (target, wobble) in wobbling)
        {
            // Only this tween: a blast may have pushed the sweet a moment ago, and it is still on its way back.
            wobble.Kill();
            if (target != null)
                (target.LocalAngle, target.LocalScale) = (0, Vector3.One);
        }

        wobbling.Clear();
    }

    private void DimCell(Cell cell)
    {
        foreach (var part in PartsOn(cell))
        {
            var look = part.GetOrAdd<GroupAlpha>();
            look.DoFade(FaintAlpha, FadeTime).SetEase(Ease.Linear);
            dimmed.Add(look);
        }
    }

    private void RestoreDimmed()
    {
        foreach (var look in dimmed)
            if (look != null)
                look.DoFade(1, ReturnTime).SetEase(Ease.Linear);
        dimmed.Clear();
    }
}
