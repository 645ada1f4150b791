using System.Numerics;

namespace Pelloria.Engine;

/// <summary>What a template says about one object, with all values already converted.</summary>
internal sealed class ObjectPlan(ObjectPlan? parent)
{
    internal ObjectPlan? Parent => parent;

    /// <summary>Where "/" in a reference begins: the root of the template that was used here.</summary>
    internal bool IsTemplateRoot { get; init; }

    /// <summary>
    /// It comes from another template, and the one that is being read may change it: a line "Title" below it changes
    /// its child "Title". Below any other object, the line would add one.
    /// </summary>
    internal bool IsFromOtherTemplate { get; set; }

    internal string Name { get; set; } = "";

    internal string Tag { get; set; } = SceneObject.NoTag;

    internal int Layer { get; set; } = parent is null ? 0 : parent.Layer;

    internal bool Active { get; set; } = true;

    internal bool OutlivesScenes { get; set; }

    /// <summary>Local place; none leaves it to the rectangle.</summary>
    internal Vector3? Position { get; set; }

    internal Vector3 Scale { get; set; } = Vector3.One;

    internal Vector3 Angles { get; set; }

    internal RectPlan? Rect { get; set; }

    internal List<ComponentPlan> Components { get; } = [];

    internal List<ObjectPlan> Children { get; } = [];

    /// <summary>Its place among all objects of the template. References to objects are kept as such numbers.</summary>
    internal int Number { get; set; }
}
