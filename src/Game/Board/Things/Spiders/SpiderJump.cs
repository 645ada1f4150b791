using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A spider that jumps.</summary>
public sealed class SpiderJump() : CurvedFlight(seconds: FlightTime, bendY: (1.5f, 2.6f))
{
    /// <summary>Twice <see cref="CreatureJumps.HalfOfFlight"/>, for which the board waits.</summary>
    internal const float FlightTime = CreatureJumps.HalfOfFlight * 2;

    /// <summary>The tile of the cell to which it jumps.</summary>
    private SceneObject? target;

    protected override bool IsRemovedWhenHidden => false;

    public void StartAnimation(SceneObject tile, float depth)
    {
        target = tile;
        StartAnimation(Object.Position, tile.Position with { Z = depth });
    }

    /// <summary>The board may move with the window meanwhile.</summary>
    protected override void OnProgress(float progress)
    {
        if (target != null)
            To = target.Position with { Z = To.Z };
    }

    protected override IEnumerator<Wait> Arrive()
    {
        Object.Position = To with { Z = Object.Position.Z };
        yield break;
    }
}
