/*
 * Flies its object in a curve to a cell, aiming anew as the cell moves.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A spider that jumps.</summary>
public sealed class SpiderJump() : CurvedFlight(seconds: 1, bendY: (1.5f, 2.6f))
{
    private SceneObject? cell;

    protected override bool IsRemovedWhenHidden => false;

    public void StartAnimation(SceneObject target, float depth)
    {
        cell = target;
        StartAnimation(Object.Position, target.Position with { Z = depth });
    }

    /// <summary>The board may move with the window meanwhile.</summary>
    protected override void OnProgress(float progress)
    {
        // Only X and Y follow the cell; Z keeps the depth given at the start.
        if (cell != null)
            To = cell.Position with { Z = To.Z };
    }

    protected override IEnumerator<Wait> Arrive()
    {
        // Lands exactly on the cell, but keeps the Z it has by then.
        Object.Position = To with { Z = Object.Position.Z };
        yield break;
    }
}
