using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hangs a copy of a decoration on its object, near the middle.</summary>
public sealed class HangingDecoration : Component
{
    /// <summary>From the middle of the object.</summary>
    private static readonly Vector2 Place = new(-10, -10);

    public SceneObject? Decoration;

    protected override void OnStart()
    {
        if (Decoration == null)
            return;
        var made = Decoration.Copy(Object);
        made.LocalScale = Vector3.One;
        if (made.Get<ImageView>() is { } picture)
            picture.SetNativeSize();
        made.AnchoredPosition = Place;
    }
}
