using System.Numerics;

namespace Pelloria.Engine;

/// <summary>The way from the object's own coordinates to those of the world, and back.</summary>
public sealed partial class SceneObject
{
    /// <summary>
    /// From local to world coordinates, and the same for the depth: where it begins, and how much of it a local unit
    /// is.
    /// </summary>
    private Matrix3x2 world = Matrix3x2.Identity;
    private float worldDepth;
    private float worldDepthScale = 1;

    /// <summary>
    /// These three are out of date, here and in all objects below. <see cref="UpdateWorldValues"/> works them out when
    /// somebody asks.
    /// </summary>
    private bool isWorldDirty = true;

    /// <summary>From local to world coordinates, without depth.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            UpdateWorldValues();
            return world;
        }
    }

    /// <summary>World depth; smaller is nearer to the player.</summary>
    public float Depth
    {
        get
        {
            UpdateWorldValues();
            return worldDepth;
        }
    }

    private bool IsMirrored => WorldMatrix.GetDeterminant() < 0;

    public Vector3 ToWorld(Vector3 local)
    {
        UpdateWorldValues();
        var flat = Vector2.Transform(new Vector2(local.X, local.Y), world);
        return new Vector3(flat, worldDepth + worldDepthScale * local.Z);
    }

    public Vector3 ToLocal(Vector3 point)
    {
        UpdateWorldValues();
        // A parent shrunk to nothing has no way back; offsets from it are the best answer.
        var flat = Matrix3x2.Invert(world, out var inverse)
            ? Vector2.Transform(new Vector2(point.X, point.Y), inverse)
            : new Vector2(point.X - world.M31, point.Y - world.M32);
        var depth = point.Z - worldDepth;
        return new Vector3(flat, worldDepthScale == 0 ? depth : depth / worldDepthScale);
    }

    private void OnParentChanged()
    {
        Rect?.Recalculate();
        MarkDirty();
    }

    private void MarkDirty()
    {
        if (isWorldDirty)
            return;
        isWorldDirty = true;
        foreach (var child in Children.Unguarded)
            child.MarkDirty();
    }

    /// <summary>Works out the world values if they are out of date.</summary>
    private void UpdateWorldValues()
    {
        if (!isWorldDirty)
            return;
        if (parent is null)
        {
            world = LocalMatrix;
            worldDepth = localPosition.Z;
            worldDepthScale = localScale.Z;
        }
        else
        {
            parent.UpdateWorldValues();
            world = LocalMatrix * parent.world;
            worldDepth = parent.worldDepth + parent.worldDepthScale * localPosition.Z;
            worldDepthScale = parent.worldDepthScale * localScale.Z;
        }

        isWorldDirty = false;
    }

    /// <summary>From the object's own coordinates to those of its parent.</summary>
    private Matrix3x2 LocalMatrix
    {
        get
        {
            // A pressed button looks a bit smaller, or lies a bit lower.
            var width = localScale.X * pressedSize;
            var height = localScale.Y * pressedSize;
            // Turned about an upright axis it looks narrower, about a level one lower.
            if (localAngles.Y != 0)
                width *= MathF.Cos(localAngles.Y * Angles.ToRadians);
            if (localAngles.X != 0)
                height *= MathF.Cos(localAngles.X * Angles.ToRadians);

            var (x, y) = (localPosition.X, localPosition.Y - pressedDepth);
            if (localAngles.Z == 0)
                return new Matrix3x2(width, 0, 0, height, x, y);
            var (sin, cos) = MathF.SinCos(localAngles.Z * Angles.ToRadians);
            return new Matrix3x2(width * cos, width * sin, -height * sin, height * cos, x, y);
        }
    }
}
