namespace Pelloria.Game;

/// <summary>A reward on its way to where it belongs.</summary>
public sealed class RewardFlight() : CurvedFlight(seconds: 1, bendX: (-0.6f, 0.6f), bendY: (2, 2.5f))
{
    protected override bool IsRemovedWhenHidden => false;
}
