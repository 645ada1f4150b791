using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A value of a part of an animated object, such as its place, and what it was before clips changed it.
/// </summary>
internal sealed class PartValue
{
    private readonly Visual? visual;

    internal PartValue(SceneObject part, TrackKind kind)
    {
        Part = part;
        Kind = kind;
        visual = part.Get<Visual>();
        Rest = BlendStart = Value;
        RestSprite = Sprite;
    }

    internal SceneObject Part { get; }

    internal TrackKind Kind { get; }

    /// <summary>The value that the game has given it, without any clip.</summary>
    internal Vector3 Rest { get; }

    /// <summary>The same for its picture; empty if it has none.</summary>
    internal string RestSprite { get; }

    /// <summary>Where the last clip left it: from there it passes into the present one.</summary>
    internal Vector3 BlendStart { get; private set; }

    internal bool IsGone => Part.IsDestroyed;

    internal bool IsAtRest => Value == Rest && Sprite == RestSprite;

    internal Vector3 Value
    {
        get =>
            Kind switch
            {
                TrackKind.At => Part.LocalPosition,
                TrackKind.Angle => Part.LocalAngles,
                TrackKind.Scale => Part.LocalScale,
                TrackKind.Alpha => new Vector3(visual is null ? 1 : visual.Alpha, 1, 1),
                _ => default,
            };
        set
        {
            switch (Kind)
            {
                case TrackKind.At:
                    Part.LocalPosition = value;
                    break;
                case TrackKind.Angle:
                    Part.LocalAngles = value;
                    break;
                case TrackKind.Scale:
                    Part.LocalScale = value;
                    break;
                case TrackKind.Alpha when visual is not null:
                    visual.Alpha = value.X;
                    break;
            }
        }
    }

    internal string Sprite
    {
        get =>
            visual switch
            {
                SpriteView sprite => sprite.Sprite,
                ImageView image => image.Sprite,
                _ => "",
            };
        set
        {
            if (visual is SpriteView sprite)
                sprite.Sprite = value;
            else if (visual is ImageView image)
                image.Sprite = value;
        }
    }

    internal void SetBlendStart() => BlendStart = Value;

    internal void GoToRest()
    {
        if (Kind == TrackKind.Sprite)
            Sprite = RestSprite;
        else
            Value = Rest;
    }
}
