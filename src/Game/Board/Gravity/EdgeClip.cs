using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hides what is still above the board while a sweet, or the thing it has become, falls in, and what is beyond the rings of a teleport.
/// It rests as soon as all of it is inside.
/// </summary>
public sealed class EdgeClip : Component
{
    /// <summary>Numbers are hidden as a whole until then.</summary>
    private readonly List<TextView> hidden = [];

    private float edge = float.PositiveInfinity, upperRing = float.PositiveInfinity, lowerRing = float.NegativeInfinity;

    /// <param name="height">The edge on the board, where the sweet's own place is counted.</param>
    public void ComeFrom(float height)
    {
        (edge, upperRing, lowerRing) = (height, float.PositiveInfinity, float.NegativeInfinity);
        Enabled = true;
        Clip();
    }

    /// <summary>It is seen only between two rings: the one that it comes out of, if any, and the one that it goes into.</summary>
    public void PassRings(float? above, float? below)
    {
        // Elsewhere on the board, its first column's edge means nothing.
        if (above is not null) edge = float.PositiveInfinity;
        (upperRing, lowerRing) = (above ?? float.PositiveInfinity, below ?? float.NegativeInfinity);
        Enabled = true;
        Clip();
    }

    /// <summary>It has arrived.</summary>
    public void LeaveRings() => MoveOn(Object.LocalPosition.Y);

    /// <summary>Something else moves it from now on.</summary>
    /// <param name="height">Where to, on the board.</param>
    public void MoveOn(float height)
    {
        // Whatever goes above its edge is in another column by now, and would stay hidden there.
        if (height > edge) edge = float.PositiveInfinity;
        (upperRing, lowerRing) = (float.PositiveInfinity, float.NegativeInfinity);
        if (Enabled) Clip();
    }

    public void Clip()
    {
        const float half = Board.CellSize / 2 - 0.001f;
        var place = Object.LocalPosition.Y;
        var (below, above) = (Math.Min(edge, upperRing) - place, place - lowerRing);
        var isInside = below > half && above > half;
        foreach (var picture in Object.GetAllBelow<SpriteView>())
        {
            var (height, scale) = (HeightOf(picture.Object), picture.Object.LocalScale.Y);
            picture.CutAbove = below > half ? float.PositiveInfinity : (below - height) / scale;
            picture.CutBelow = above > half ? float.NegativeInfinity : (-above - height) / scale;
        }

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

    /// <summary>How far a part stands above the sweet's middle.</summary>
    private float HeightOf(SceneObject part)
    {
        var height = 0f;
        for (var at = part; at != Object; at = at.Parent!) height += at.LocalPosition.Y;
        return height;
    }
}
