using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hides what is still above the board while a candy, or the thing it has become, falls in. It rests as soon as all of it
/// is inside.
/// </summary>
public sealed class TopEdge : Component
{
    /// <summary>Numbers are hidden as a whole until then.</summary>
    private readonly List<TextView> hidden = [];

    private float edge;

    /// <param name="height">The edge on the board, where the candy's own place is counted.</param>
    public void ComeFrom(float height)
    {
        edge = height;
        Enabled = true;
        Clip();
    }

    public void Clip()
    {
        var below = edge - Object.LocalPosition.Y;
        var isInside = below > GameProcess.CellSize / 2 - 0.001f;
        foreach (var picture in Object.GetAllBelow<SpriteView>())
            picture.CutAbove = isInside ? float.PositiveInfinity : (below - HeightOf(picture.Object)) / picture.Object.LocalScale.Y;
        foreach (var number in Object.GetAllBelow<TextView>())
        {
            if (isInside || !number.Enabled) continue;
            number.Enabled = false;
            hidden.Add(number);
        }

        if (isInside) ShowNumbers();
        Enabled = !isInside;
    }

    protected override void OnFrame() => Clip();

    protected override void OnDisable() => ShowNumbers();

    private void ShowNumbers()
    {
        foreach (var number in hidden) number.Enabled = true;
        hidden.Clear();
    }

    /// <summary>How far a part stands above the candy's middle.</summary>
    private float HeightOf(SceneObject part)
    {
        var height = 0f;
        for (var at = part; at != Object; at = at.Parent!) height += at.LocalPosition.Y;
        return height;
    }
}
