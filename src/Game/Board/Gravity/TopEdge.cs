using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides what is still above the board while a candy falls in. It rests as soon as the whole candy is inside.</summary>
public sealed class TopEdge : Component
{
    private float edge;

    /// <param name="height">The edge on the board, where the candy's own place is counted.</param>
    public void ComeFrom(float height)
    {
        edge = height;
        Enabled = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        var picture = Object.Get<SpriteView>();
        if (picture == null) return;
        var below = edge - Object.LocalPosition.Y;
        var isInside = below > GameProcess.CellSize / 2;
        picture.CutAbove = isInside ? float.PositiveInfinity : below;
        Enabled = !isInside;
    }
}
