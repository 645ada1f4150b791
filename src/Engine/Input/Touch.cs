using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A finger, or the pressed mouse. Places are window pixels, counted from the lower left corner.</summary>
public readonly record struct Touch(int Pointer, Vector2 Position, Vector2 Previous, Vector2 Start)
{
    /// <summary>The place in world units.</summary>
    public Vector2 World => Stage.Current.View.ToWorld(Position);

    /// <summary>The size of the window when the touch began. Copies for its later moves keep it.</summary>
    private Vector2 FirstWindowSize { get; } = Stage.Current.View.Pixels;

    /// <summary>It has not been lifted: the window has lost the focus.</summary>
    internal bool IsInterrupted { get; init; }

    /// <summary>
    /// The player no longer means what lies there: the touch was cut short, or the window has another shape than when
    /// it began, as on a device that is turned.
    /// </summary>
    public bool IsCancelled => IsInterrupted || FirstWindowSize != Stage.Current.View.Pixels;
}
