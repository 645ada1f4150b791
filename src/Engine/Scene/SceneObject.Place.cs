using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Where the object is, how it is turned and how large: in its parent and in the world.</summary>
public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Vector3 localAngles;
    private Vector3 localScale = Vector3.One;

    /// <summary>See <see cref="SetPressedLook"/>.</summary>
    private float pressedSize = 1,
        pressedDepth;

    private readonly record struct WorldTransform(Vector3 Position, float Angle, Vector3 Scale);

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            // Rectangles also know their place as a distance from their anchors.
            Rect?.UpdateAnchoredPosition();
            MarkDirty();
        }
    }

    /// <summary>Degrees about the axis that points at the player, read back as 0 to 360.</summary>
    public float LocalAngle
    {
        get => Angles.Wrap(localAngles.Z);
        set
        {
            localAngles.Z = value;
            MarkDirty();
        }
    }

    /// <summary>All three angles in degrees. Turns about x and y show as a narrowing of the picture.</summary>
    public Vector3 LocalAngles
    {
        get => new(Angles.Wrap(localAngles.X), Angles.Wrap(localAngles.Y), Angles.Wrap(localAngles.Z));
        set
        {
            localAngles = value;
            MarkDirty();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkDirty();
        }
    }

    public Vector3 Position
    {
        get
        {
            UpdateWorldValues();
            return new Vector3(world.M31, world.M32, worldDepth);
        }
        set { LocalPosition = parent is null ? value : parent.ToLocal(value); }
    }

    /// <summary>Degrees in the world. Below a mirrored parent, angles turn the other way.</summary>
    public float Angle
    {
        get
        {
            if (parent is null)
                return Angles.Wrap(localAngles.Z);
            return Angles.Wrap(parent.IsMirrored ? parent.Angle - localAngles.Z : parent.Angle + localAngles.Z);
        }
        set
        {
            if (parent is null)
                LocalAngle = value;
            else
                LocalAngle = parent.IsMirrored ? parent.Angle - value : value - parent.Angle;
        }
    }

    /// <summary>
    /// Product of all scales from the top down. Not exact for what is turned below an unevenly scaled parent.
    /// </summary>
    public Vector3 WorldScale => parent is null ? localScale : parent.WorldScale * localScale;

    /// <summary>Brightness of this object and all below it.</summary>
    internal float Brightness { get; private set; } = 1;

    /// <summary>
    /// How a pressed button looks. Kept apart from place, scale and colours, which game code may change meanwhile.
    /// </summary>
    internal void SetPressedLook(float size, float brightness, float depth)
    {
        pressedSize = size;
        pressedDepth = depth;
        Brightness = brightness;
        MarkDirty();
    }

    /// <summary>
    /// The point that a finger would touch if the object were not pressed. A pressed one is smaller, or lies lower: a
    /// finger at its edge would be beside it, let go, be on it, press it again, and so on.
    /// </summary>
    /// <param name="local">The point that it touches now.</param>
    internal Vector2 UnpressedPosition(Vector2 local) => local * pressedSize - new Vector2(0, pressedDepth);

    private WorldTransform GetWorldTransform() => new(Position, Angle, WorldScale);

    private void SetWorldTransform(WorldTransform place)
    {
        Position = place.Position;
        Angle = place.Angle;
        var above = parent is null ? Vector3.One : parent.WorldScale;
        LocalScale = new Vector3(
            Divide(place.Scale.X, above.X),
            Divide(place.Scale.Y, above.Y),
            Divide(place.Scale.Z, above.Z)
        );

        // Below a parent shrunk to nothing no scale is right.
        static float Divide(float scale, float by) => by == 0 ? scale : scale / by;
    }

    /// <summary>
    /// Takes over place, turn, scale and rectangle of another object, whatever their parents are. Only for a new
    /// object: nothing has been worked out from its old place.
    /// </summary>
    internal void CopyTransformOf(SceneObject other)
    {
        localPosition = other.localPosition;
        localAngles = other.localAngles;
        localScale = other.localScale;
        if (other.Rect is not null)
            GetOrAddRect().CopyFrom(other.Rect);
    }
}
