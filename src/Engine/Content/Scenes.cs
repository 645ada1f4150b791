namespace Pelloria.Engine;

/// <summary>
/// Scenes are the templates under content/templates/Scenes. Loading one ends everything in the old scene except objects
/// with <see cref="SceneObject.OutlivesScenes"/>.
/// </summary>
public static class Scenes
{
    public const string Folder = "Scenes/";

    /// <summary>
    /// Loads a scene before the next input is handled: in the next frame, but in the same one if <c>OnStart</c> calls
    /// this. An unknown name is logged and leaves everything as it is.
    /// </summary>
    public static void Load(string name)
    {
        if (Templates.Load(Folder + name) is not { } template)
            return;
        template.Prepare();
        Stage.Current.Service<SceneLoader>().Next = template;
    }
}
