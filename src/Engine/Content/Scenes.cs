namespace Pelloria.Engine;

/// <summary>
/// Scenes are the templates under content/templates/Scenes. Loading one ends everything in the old scene except objects
/// with <see cref="SceneObject.OutlivesScenes"/>.
/// </summary>
public static class Scenes
{
    public const string Folder = "Scenes/";

    /// <summary>Name of the scene that runs; empty before the first.</summary>
    public static string Current => Stage.Current.Service<SceneLoader>().Current;

    /// <summary>
    /// Loads a scene before the next input is handled: in the next frame, but in the same one if <c>OnStart</c> calls
    /// this. An unknown name is logged and leaves everything as it is.
    /// </summary>
    public static SceneLoad Load(string name)
    {
        var load = new SceneLoad(name);
        if (Templates.Load(Folder + name) is { } template)
        {
            template.Prepare();
            Stage.Current.Service<SceneLoader>().Next = (load, template);
        }

        return load;
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad(string name)
{
    public string Name => name;

    public bool IsDone { get; internal set; }

    /// <summary>1 once it is done, and 0 before: nothing of a scene is loaded earlier than the rest.</summary>
    public float Progress => IsDone ? 1 : 0;
}
