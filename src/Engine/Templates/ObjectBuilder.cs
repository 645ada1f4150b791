using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Makes the objects that a template describes, still sleeping.</summary>
internal static class ObjectBuilder
{
    /// <param name="objects">Gets each object that is made, by its number in the template.</param>
    /// <returns>The object of the plan, with all that belongs below it.</returns>
    internal static SceneObject Build(ObjectPlan plan, SceneObject? parent, SceneObject[] objects)
    {
        var made = SceneObject.CreateDetached(plan.Name, parent, plan.Active);
        objects[plan.Number] = made;
        made.Tag = plan.Tag;
        made.Layer = plan.Layer;
        made.OutlivesScenes = plan.OutlivesScenes;
        Place(made, plan);
        foreach (var part in plan.Components)
            AddComponent(made, part);
        foreach (var child in plan.Children)
            Build(child, made, objects);
        return made;
    }

    private static void Place(SceneObject made, ObjectPlan plan)
    {
        if (plan.Scale != Vector3.One)
            made.LocalScale = plan.Scale;
        if (plan.Angles != Vector3.Zero)
            made.LocalAngles = plan.Angles;
        if (plan.Rect is { } rect)
        {
            made.LocalPosition = new Vector3(0, 0, rect.Depth);
            rect.WriteTo(made.GetOrAddRect());
        }

        if (plan.Position is { } position)
            made.LocalPosition = position;
    }

    /// <summary>Settings that refer to other objects come later, when all of these are there.</summary>
    private static void AddComponent(SceneObject made, ComponentPlan part)
    {
        var component = made.Attach(part.Make());
        if (component is FailedComponent)
            return;
        foreach (var setting in part.Settings)
            if (!setting.IsReference)
                setting.SetOn(component, setting.IsList ? TextValue.CopyList(setting.Value) : setting.Value);
    }
}
