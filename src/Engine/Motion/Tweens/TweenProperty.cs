using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// What a tween changes. Of the position tweens on one object, only the one that began last moves it; punches and
/// shakes are added to that. Tweens of other channels run side by side.
/// </summary>
public enum TweenChannel
{
    Position,
    Rotation,
    Scale,
    Color,
    Alpha,
    Fill,
    Value,
}

/// <summary>The parts of a value that a tween changes; the others stay as they are.</summary>
[Flags]
internal enum TweenAxes
{
    None = 0,
    X = 1,
    Y = 2,

    /// <summary>The depth of a place, and the only angle that turns a picture in its plane.</summary>
    Z = 4,
    InPlane = X | Y,
    All = X | Y | Z,
}

/// <summary>
/// One value of an engine object that tweens can read and write. Whatever it is comes as a vector: plain numbers stand
/// in its X.
/// </summary>
internal sealed record TweenProperty(
    TweenChannel Channel,
    Func<EngineObject, Vector4> Read,
    Action<EngineObject, Vector4> Write
)
{
    public static readonly TweenProperty Position = Of(
        TweenChannel.Position,
        o => o.Position,
        (o, v) => o.Position = v
    );

    public static readonly TweenProperty LocalPosition = Of(
        TweenChannel.Position,
        o => o.LocalPosition,
        (o, v) => o.LocalPosition = v
    );

    public static readonly TweenProperty Anchored = Of(
        TweenChannel.Position,
        o => o.AnchoredPosition3,
        (o, v) => o.AnchoredPosition3 = v
    );

    public static readonly TweenProperty Scale = Of(TweenChannel.Scale, o => o.LocalScale, (o, v) => o.LocalScale = v);

    public static readonly TweenProperty LocalAngles = Of(
        TweenChannel.Rotation,
        o => o.LocalAngles,
        (o, v) => o.LocalAngles = v
    );

    /// <summary>Z is the angle in the world. X and Y, which only narrow the picture, count from the parent.</summary>
    public static readonly TweenProperty Angles = Of(
        TweenChannel.Rotation,
        o => o.LocalAngles with { Z = o.Angle },
        (o, v) =>
        {
            o.LocalAngles = v;
            o.Angle = v.Z;
        }
    );

    public static readonly TweenProperty Color = OfComponent<Visual>(
        TweenChannel.Color,
        view => new Vector4(view.Color.R, view.Color.G, view.Color.B, view.Color.A),
        (view, v) => view.Color = new Color(v.X, v.Y, v.Z, v.W)
    );

    public static readonly TweenProperty Alpha = OfComponent<Visual>(
        TweenChannel.Alpha,
        view => new Vector4(view.Alpha),
        (view, v) => view.Alpha = v.X
    );

    public static readonly TweenProperty GroupAlpha = OfComponent<GroupAlpha>(
        TweenChannel.Alpha,
        group => new Vector4(group.Alpha),
        (group, v) => group.Alpha = v.X
    );

    /// <summary>How much of a bar is seen.</summary>
    public static readonly TweenProperty Fill = OfComponent<ImageView>(
        TweenChannel.Fill,
        image => new Vector4(image.FillAmount),
        (image, v) => image.FillAmount = v.X
    );

    /// <summary>A property of scene objects themselves.</summary>
    private static TweenProperty Of(
        TweenChannel channel,
        Func<SceneObject, Vector3> read,
        Action<SceneObject, Vector3> write
    ) =>
        new(
            channel,
            o => new Vector4(read((SceneObject)o), 0),
            (o, v) => write((SceneObject)o, new Vector3(v.X, v.Y, v.Z))
        );

    /// <summary>A property that only components of one type have.</summary>
    private static TweenProperty OfComponent<T>(TweenChannel channel, Func<T, Vector4> read, Action<T, Vector4> write)
        where T : Component => new(channel, o => read((T)o), (o, v) => write((T)o, v));
}
