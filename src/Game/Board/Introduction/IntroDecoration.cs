using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts what <see cref="IntroShow"/> needs over the introductory level: a portal and three stars. Nothing is seen of
/// them until the level is won, and the map removes them.
/// </summary>
internal static class IntroDecoration
{
    /// <summary>Names of the templates.</summary>
    private const string PortalTemplate = "intro",
        StarsTemplate = "starfloat";

    private static SceneObject? Window => GameUIController.Instance.UICanvas;

    internal static SceneObject? Portal => Window == null ? null : Window.Find(PortalTemplate);

    internal static void Add()
    {
        Add(PortalTemplate);
        Add(StarsTemplate);
    }

    private static void Add(string template)
    {
        var part = Templates.Load(template)?.Spawn(Window);
        if (part != null)
            part.Name = template;
    }

    /// <summary>Does nothing if they are not there.</summary>
    internal static void Remove()
    {
        Window.RemovePart(PortalTemplate);
        Window.RemovePart(StarsTemplate);
    }
}
