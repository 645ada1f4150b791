using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A spider that jumps. CreatureJumps and Spiders.ShowJump have its time, too.</summary>
public sealed class SpiderJump() : CurvedFlight(seconds: 1, bendY: (1.5f, 2.6f))
{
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
