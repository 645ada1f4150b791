using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows one component at work, in a little window with its name. It begins when that comes into view, and anew with a
/// tap or when its object has destroyed itself.
/// </summary>
public sealed class ComponentSample : Component
{
    private const float Pause = 1;

    /// <summary>Stays hidden; what is seen is a copy.</summary>
    public SceneObject? Original;

    private SceneObject? shown;

    protected override void OnStart() => Object.Require("name").Require<TextView>().Text = Original!.Name;

    /// <summary>Called by the template "Gallery/Sample", like <see cref="OnEnd"/>.</summary>
    public void OnBegin()
    {
        OnEnd();
        // An object without a rectangle belongs on the board, and is measured in its units.
        var stage = Original!.Rect is null ? "stage/board" : "stage";
        shown = Original.Copy(Object.Require(stage));
        shown.Name = Original.Name;
        StartRoutine(nameof(RestartWhenDestroyed));
    }

    public void OnEnd()
    {
        StopRoutine(nameof(RestartWhenDestroyed));
        if (shown != null)
            Destroy(shown);
    }

    private IEnumerator<Wait> RestartWhenDestroyed()
    {
        while (shown != null)
            yield return Wait.Frame;
        yield return Wait.Seconds(Pause);
        OnBegin();
    }
}
