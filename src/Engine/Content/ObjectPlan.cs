using System.Numerics;

namespace Pelloria.Engine;

/// <summary>What a template says about one object, with all values already converted.</summary>
internal sealed class ObjectPlan(ObjectPlan? parent)
{
    internal ObjectPlan? Parent => parent;

    /// <summary>Where "/" in a reference begins: the root of the template that was used here.</summary>
    internal bool IsTemplateRoot { get; init; }

    internal string Name { get; set; } = "";

    internal string Tag { get; set; } = SceneObject.NoTag;

    internal int Layer { get; set; } = parent is null ? 0 : parent.Layer;

    internal bool Active { get; set; } = true;

    internal bool Survives { get; set; }

    internal Vector3? Position { get; set; }

    internal Vector3 Scale { get; set; } = Vector3.One;

    internal Vector3 Angles { get; set; }

    internal RectPlan? Rect { get; set; }

    internal List<ComponentPlan> Components { get; } = [];

    internal List<ObjectPlan> Children { get; } = [];

    /// <summary>Place in the list of all objects of the template; references are kept as such numbers.</summary>
    internal int Index { get; set; }
}

/// <summary>The interface rectangle of an object; a <see cref="RectLayout"/> is made from it.</summary>
internal sealed class RectPlan
{
    internal Vector2 AnchorMin { get; set; } = new(0.5f);

    internal Vector2 AnchorMax { get; set; } = new(0.5f);

    internal Vector2 Pivot { get; set; } = new(0.5f);

    internal Vector2? Size { get; set; }

    internal Vector2 Position { get; set; }

    internal float Depth { get; set; }

    /// <summary>Distances from the anchors' edges: left, top, right, bottom.</summary>
    internal Vector4? Margin { get; set; }

    /// <summary>Size where the template gives none: that of the picture.</summary>
    internal Vector2 NaturalSize { get; set; } = new(100);

    internal void WriteTo(RectLayout rect)
    {
        var spans = AnchorMax != AnchorMin;
        // A stretched side has no size of its own, only a margin.
        var size = Size
            ?? new Vector2(
                AnchorMin.X == AnchorMax.X ? NaturalSize.X : 0,
                AnchorMin.Y == AnchorMax.Y ? NaturalSize.Y : 0
            );
        var place = Position;
        if (Margin is { } m && spans)
        {
            // The size counts from that of the anchors, and the pivot lies between both margins, by its share of the
            // way.
            if (AnchorMin.X != AnchorMax.X)
            {
                size.X = -m.X - m.Z;
                place.X += m.X - m.X * Pivot.X - m.Z * Pivot.X;
            }

            if (AnchorMin.Y != AnchorMax.Y)
            {
                size.Y = -m.Y - m.W;
                place.Y += m.W - m.W * Pivot.Y - m.Y * Pivot.Y;
            }
        }

        rect.Set(AnchorMin, AnchorMax, Pivot, size, place);
    }
}

/// <summary>A component of an object, with the settings that the template gives it.</summary>
internal sealed class ComponentPlan(Type type, TemplateLine line)
{
    internal Type Type => type;

    internal TemplateLine Line => line;

    internal List<SettingPlan> Settings { get; } = [];
}

/// <summary>A value, or the objects that a setting refers to.</summary>
internal sealed class SettingPlan(Setting setting, string text, TemplateLine line)
{
    internal Setting Setting => setting;

    internal string Text => text;

    internal TemplateLine Line => line;

    internal object? Value { get; init; }

    internal bool IsList { get; init; }

    internal bool IsReference { get; init; }

    /// <summary>Found when the whole tree is known.</summary>
    internal Reference[] Targets { get; set; } = [];
}

/// <summary>An object of the template by its number, or a component on it.</summary>
internal readonly record struct Reference(int Index, Type? Component);
