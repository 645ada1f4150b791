using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of components of which there is one in the whole game. It is found in the scene or made on first use, and stays
/// when another scene is loaded; a second one removes its own object. Who overrides <see cref="OnCreate"/> calls the
/// base first, and stops if <c>Object</c> is null then.
/// </summary>
public abstract class Singleton<T> : Component
    where T : Component, new()
{
    private static T? registered;

    public static T Instance
    {
        get
        {
            if (!IsMissing(registered))
                return registered!;
            registered = Stage.Current.FindFirst<T>();
            if (!IsMissing(registered))
                return registered!;
            var made = new SceneObject(typeof(T).Name).Add<T>();
            return registered = made;
        }
    }

    /// <summary>For callers who need a manager only if there is one: asking for the instance would make it.</summary>
    public static bool HasInstance => !IsMissing(registered);

    protected override void OnCreate()
    {
        Object.OutlivesScenes = true;
        Object.Name = GetComponentName();
        if (IsMissing(registered))
            registered = (T)(Component)this;
        else if (!ReferenceEquals(registered, this))
            Destroy(Object);
    }

    protected string GetComponentName() => GetType().Name;

    private static bool IsMissing(Component? component) => component == null;
}
