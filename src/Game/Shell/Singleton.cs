using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of managers of which there is one: found in the scene or made on first use, kept across scene loads.
/// A second one removes its own object. Those who override <see cref="OnCreate"/> call the base first.
/// </summary>
public abstract class Singleton<T> : Component where T : Component, new()
{
    private static T? registered;

    public static T Instance
    {
        get
        {
            if (!IsMissing(registered)) return registered!;
            registered = Stage.Current.FindFirst<T>();
            if (!IsMissing(registered)) return registered!;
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
        if (IsMissing(registered)) registered = (T)(Component)this;
        else if (!ReferenceEquals(registered, this)) Destroy(Object);
    }

    protected string GetComponentName() => GetType().Name;

    private static bool IsMissing(Component? component) => component == null;
}
