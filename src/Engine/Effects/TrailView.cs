using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A point of a trail in world units, with the width of the ribbon there. The share of its life that is over grows from
/// 0 at the object to 1 at the far end.
/// </summary>
public readonly record struct TrailPoint(Vector2 Position, float Width, float ShareOfLife);

/// <summary>A ribbon behind a moving object. Its points are gathered when somebody looks at it.</summary>
public sealed class TrailView : Visual
{
    private const int MaxPoints = 64;

    /// <summary>Smallest distance between two points in world units.</summary>
    private const float Spacing = 0.04f;

    /// <summary>Where the object has been, the oldest place first, and how many places there are.</summary>
    private readonly (double Time, Vector2 Place)[] points = new (double, Vector2)[MaxPoints];
    private int count;

    /// <summary>The same as it is to be drawn now.</summary>
    private readonly TrailPoint[] shown = new TrailPoint[MaxPoints];

    /// <summary>Picture stretched along the ribbon.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>Seconds that a point stays.</summary>
    public float Life { get; set; } = 0.4f;

    /// <summary>In units of the board; the far end is a point.</summary>
    public float StartWidth { get; set; } = 0.3f;

    /// <summary>Colour at the far end.</summary>
    public Color EndColor { get; set; } = Color.Clear;

    /// <summary>Adds light instead of covering.</summary>
    public bool Glow { get; set; }

    protected override void OnEnable() => Clear();

    /// <summary>Forgets the way so far, for instance after a jump to another place.</summary>
    public void Clear() => count = 0;

    /// <summary>Adds the present place, and gives the ribbon from its far end to the object.</summary>
    public ReadOnlySpan<TrailPoint> GatherPoints()
    {
        var now = Stage.Current.Time;
        RemoveOldPoints(now);
        AddPresentPlace(now);

        var scale = Stage.Current.Service<EffectService>().Unit;
        for (var i = 0; i < count; i++)
        {
            var share = Life > 0 ? (float)Math.Clamp((now - points[i].Time) / Life, 0, 1) : 0;
            shown[i] = new TrailPoint(points[i].Place, StartWidth * (1 - share) * scale, share);
        }

        return shown.AsSpan(0, count);
    }

    /// <summary>Leaves room for one more point.</summary>
    private void RemoveOldPoints(double now)
    {
        var gone = 0;
        while (gone < count && now - points[gone].Time >= Life)
            gone++;
        if (gone == 0 && count == MaxPoints)
            gone = 1;
        if (gone == 0)
            return;
        count -= gone;
        Array.Copy(points, gone, points, 0, count);
    }

    /// <summary>The newest point travels with the object until it is far enough from the one before.</summary>
    private void AddPresentPlace(double now)
    {
        var place = new Vector2(Object.Position.X, Object.Position.Y);
        var hasPointBefore = count >= 2;
        if (!hasPointBefore || Vector2.Distance(points[count - 2].Place, place) >= Spacing)
            count++;
        points[count - 1] = (now, place);
    }
}
