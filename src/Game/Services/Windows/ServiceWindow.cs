using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that services bring along: the till, clips, logging in. They lie above everything, the stack of
/// screens does not know them, and the game below is held still. Each ends in exactly one result.
/// </summary>
public abstract class ServiceWindow : Component
{
    private const string Folder = "Services/", Plane = "Services";

    private readonly Action closeByKey;
    private bool isHolding;
    private bool? isWide;

    protected ServiceWindow() => closeByKey = () =>
    {
        if (ReferenceEquals(Newest, this)) OnClose();
    };

    /// <summary>The one on top; only it hears the back key.</summary>
    public static ServiceWindow? Newest => Stage.Current.Find(Plane) is { } plane ? plane.GetAllBelow<ServiceWindow>().LastOrDefault() : null;

    /// <summary>One that has its answer still fades above the game.</summary>
    internal static bool IsOneLeaving => Stage.Current.Find(Plane) is { } plane && plane.GetAllBelow<AnsweredWindow>().Any();

    /// <summary>The close button, and the back key.</summary>
    public abstract void OnClose();

    /// <summary>Makes a window of its template; it is shown by <see cref="Show"/> once its fields are set.</summary>
    protected static T Make<T>(string template) where T : ServiceWindow, new() => OnPlane(template).GetOrAdd<T>();

    /// <summary>A copy of a template above all windows of the game, not yet shown.</summary>
    internal static SceneObject OnPlane(string template)
    {
        var plane = Stage.Current.Find(Plane);
        if (plane == null) plane = Templates.Load(Folder + Plane)!.Spawn();
        plane.Name = Plane;
        plane.OutlivesScenes = true;
        var made = Templates.Load(Folder + template)!.Spawn(plane, active: false);
        made.Name = template;
        return made;
    }

    protected void Show()
    {
        // The game's time stands still: what opens the window must follow the real one.
        foreach (var tween in Object.GetAllBelow<PreparedTween>(true)) tween.IgnoreTimeScale = true;
        GamePause.Begin();
        isHolding = true;
        Object.SetActive(true);
        Object.SetLastSibling();
        Open(Object);
    }

    /// <summary>Lets the parts of a window appear.</summary>
    protected static void Open(SceneObject window)
    {
        GamePause.ShutForAMoment();
        foreach (var tween in window.GetAllBelow<PreparedTween>())
        {
            if (tween.Id != "0") continue;
            tween.IgnoreTimeScale = true;
            tween.Restart();
        }
    }

    /// <summary>
    /// The window has its answer: the game goes on at once, while it fades. Until it has gone it still stops presses, which would reach
    /// what lies below.
    /// </summary>
    protected void Leave()
    {
        Destroy(this);
        foreach (var control in Object.GetAllBelow<Control>(true)) control.Interactable = false;
        foreach (var tween in Object.GetAllBelow<PreparedTween>())
            if (tween.Id == "1") tween.Restart();
        Object.Add<AnsweredWindow>();
    }

    protected override void OnEnable() => Touches.BackPressed += closeByKey;

    protected override void OnDisable()
    {
        Touches.BackPressed -= closeByKey;
        if (!isHolding) return;
        isHolding = false;
        GamePause.End();
    }

    protected override void OnFrame()
    {
        GamePause.Keep();
        FollowShape();
    }

    /// <summary>The game below keeps its layout while it is held, but this must fit the screen.</summary>
    private void FollowShape()
    {
        if (isWide == DeviceScreen.IsWide) return;
        isWide = DeviceScreen.IsWide;
        foreach (var part in Object.GetAllBelow<OrientationAdapter>()) part.OnOrientationChanged(DeviceScreen.IsWide ? OrientationDetector.LandscapeLeft : OrientationDetector.Portrait);
    }

    protected void SetText(string path, string text) => Object.Require(path).Require<TextView>().Text = text;
}

/// <summary>Takes a window away that has its answer. The next one may hold the game's time already: this goes by the real one.</summary>
public sealed class AnsweredWindow : Component
{
    private float rest = 0.3f;

    protected override void OnFrame()
    {
        rest -= Clock.RealStep;
        if (rest <= 0) Destroy(Object);
    }
}
