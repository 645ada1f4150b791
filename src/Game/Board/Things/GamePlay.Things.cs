namespace Pelloria.Game;

/// <summary>All things that are classes of their own.</summary>
public partial class GamePlay
{
    public Frogs Frogs => field ??= Join<Frogs>();

    /// <summary>Also those that this board has not met yet.</summary>
    internal IEnumerable<ThingOnBoard> Things => typeof(GamePlay).GetProperties()
        .Where(property => property.PropertyType.IsSubclassOf(typeof(ThingOnBoard))).Select(property => (ThingOnBoard)property.GetValue(this)!);

    private T Join<T>() where T : ThingOnBoard, new()
    {
        var thing = new T();
        thing.Join(this);
        KeepFresh(thing);
        return thing;
    }
}
