using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of components of which there is one in the whole game. It is found in the scene or made on first use, and stays
/// when another scene is loaded, except <see cref="GameUIController"/>; a second one removes its own object.
/// </summary>
public abstract class Singleton<T> : Component
    where T : Component, new()
{
    private static T? registered;

    public static T Instance
    {
        get
        {
            if (registered != null)
                return registered;
            registered = Stage.Current.FindFirst<T>();
            if (registered != null)
                return registered;
            var made = new SceneObject(typeof(T).Name).Add<T>();
            return registered = made;
        }
    }

    /// <summary>For callers who need a manager only if there is one: asking for the instance would make it.</summary>
    public static bool HasInstance => registered != null;

    protected override void OnCreate()
    {
        Object.OutlivesScenes = true;
        Object.Name = GetType().Name;
        if (registered == null)
            registered = (T)(Component)this;
        if (ReferenceEquals(registered, this))
            OnRegistered();
        else
            Destroy(Object);
    }

    /// <summary>
    /// This is the one that <see cref="Instance"/> gives. Here it can be set up: <see cref="OnCreate"/> is called for a
    /// second one, too, whose object is gone then.
    /// </summary>
    protected virtual void OnRegistered() { }
}
