using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds all windows and notices of services. It lies above everything, and outlives scenes.</summary>
internal static class ServicePlane
{
    /// <summary>Where the templates are, and the one of the plane itself.</summary>
    private const string Folder = "Services/",
        Plane = "Services";

    /// <summary>The window that was opened last; null if none is open.</summary>
    internal static ServiceWindow? NewestWindow =>
        Stage.Current.Find(Plane) is { } plane ? plane.GetAllInChildren<ServiceWindow>().LastOrDefault() : null;

    /// <summary>A window that has its answer is still fading above the game.</summary>
    internal static bool IsWindowFading =>
        Stage.Current.Find(Plane) is { Children.Count: > 0 } plane && plane.GetAllInChildren<ClosingWindow>().Any();

    /// <summary>Makes a copy of a template, not yet shown.</summary>
    internal static SceneObject Spawn(string template)
    {
        var plane = Stage.Current.Find(Plane);
        if (plane == null)
        {
            plane = Templates.Load(Folder + Plane)!.Spawn();
            plane.Name = Plane;
            plane.OutlivesScenes = true;
        }

        var made = Templates.Load(Folder + template)!.Spawn(plane, active: false);
        made.Name = template;
        return made;
    }
}
