using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Takes what the window, a script or a test feeds in, and hands it out at the input's turn in the step: first to
/// interface elements, then to the listeners of <see cref="Touches"/>.
/// </summary>
public sealed class InputService : StageService
{
    /// <summary>Pointer number of the mouse; fingers have others.</summary>
    public const int Mouse = -1;

    // Some systems report a finger as a mouse press too. Two real pointers are never that close in place and time.
    private const float EchoPixels = 2;
    private const double EchoSeconds = 0.1;

    private readonly List<Event> queue = [];
    private readonly List<Touch> held = [];
    private InputRouter elements = null!;
    private bool interfaceEnabled = true;

    /// <summary>The last press that counted: pointer, place and real time.</summary>
    private int lastPointer;
    private Vector2 lastPlace;
    private double lastTime = double.NegativeInfinity;

    private enum Kind
    {
        Press,
        Move,
        Release,
        Cancel,
        Wheel,
        Zoom,
        Back,
        Text,
        Edit,
    }

    /// <summary>What was fed in and waits for its turn. The kind says which of the values below count.</summary>
    private readonly record struct Event(Kind Kind, int Pointer = Mouse, Vector2 Place = default)
    {
        /// <summary>Notches of the wheel.</summary>
        internal float Amount { get; init; }
        internal char Letter { get; init; }
        internal EditKey Key { get; init; }
        internal bool IsSelecting { get; init; }
    }

    public event Action<Touch>? Down;

    public event Action<Touch>? Moved;

    public event Action<Touch>? Up;

    /// <summary>A pointer has gone up, whoever had its press.</summary>
    public event Action<Touch>? Lifted;

    /// <summary>Notches of the wheel while the control key is held: above 0 zooms in, below 0 zooms out.</summary>
    public event Action<float>? Zoomed;

    public event Action? BackPressed;

    /// <summary>
    /// Off: buttons and other elements get nothing, and presses on them go to the listeners like any other.
    /// </summary>
    public bool InterfaceEnabled
    {
        get => interfaceEnabled;
        set
        {
            interfaceEnabled = value;
            if (!value)
                elements.CancelAll();
        }
    }

    /// <summary>Off: while one pointer is down, further ones are not seen.</summary>
    public bool MultiTouch { get; set; } = true;

    /// <summary>The object of the element that was pressed last.</summary>
    public SceneObject? Selected => elements.Selected;

    /// <summary>Plays by itself while it is set.</summary>
    public InputScript? Script { get; set; }

    internal IReadOnlyList<Touch> Held => held;

    internal void Focus(InputField? field) => elements.Focus(field);

    internal DropDown? OpenList
    {
        get => elements.Open;
        set => elements.Open = value;
    }

    protected internal override void OnAttach() => elements = new InputRouter(Stage);

    // ---- Fed by the window ----

    public void Press(int pointer, Vector2 pixel) => queue.Add(new Event(Kind.Press, pointer, pixel));

    public void Move(int pointer, Vector2 pixel)
    {
        var next = new Event(Kind.Move, pointer, pixel);
        // Only the latest place counts within a step.
        if (queue.Count > 0 && queue[^1] is { Kind: Kind.Move } last && last.Pointer == pointer)
            queue[^1] = next;
        else
            queue.Add(next);
    }

    public void Release(int pointer, Vector2 pixel) => queue.Add(new Event(Kind.Release, pointer, pixel));

    public void Wheel(Vector2 pixel, float notches) =>
        queue.Add(new Event(Kind.Wheel, Mouse, pixel) { Amount = notches });

    public void Zoom(Vector2 pixel, float notches) =>
        queue.Add(new Event(Kind.Zoom, Mouse, pixel) { Amount = notches });

    public void Back() => queue.Add(new Event(Kind.Back));

    /// <summary>A typed character; backspace and return come as '\b' and '\r'.</summary>
    public void Type(char letter) => queue.Add(new Event(Kind.Text) { Letter = letter });

    /// <summary>A key that moves or edits in the text field that has the focus.</summary>
    public void Edit(EditKey key, bool select = false) =>
        queue.Add(new Event(Kind.Edit) { Key = key, IsSelecting = select });

    // ---- Handing out ----

    /// <summary>What happens to the pointers while the window is away is not seen: their presses end here.</summary>
    protected internal override void OnPause(bool paused)
    {
        if (!paused)
            return;
        queue.Clear();
        foreach (var touch in held)
            queue.Add(new Event(Kind.Cancel, touch.Pointer, touch.Position));
    }

    protected internal override void OnInput()
    {
        Script?.Step();
        var pressed = false;
        var served = 0;
        while (served < queue.Count)
        {
            var next = queue[served];
            // A quick tap begins and ends in two steps, as a slow one does.
            if (next.Kind == Kind.Release && pressed)
                break;
            served++;
            pressed |= next.Kind == Kind.Press;
            try
            {
                Serve(next);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"Input {next.Kind}");
            }
        }

        queue.RemoveRange(0, Math.Min(served, queue.Count));
    }

    private void Serve(Event next)
    {
        switch (next.Kind)
        {
            case Kind.Press:
                ServePress(next);
                break;
            case Kind.Move:
                ServeMove(next);
                break;
            case Kind.Release or Kind.Cancel:
                ServeRelease(next);
                break;
            case Kind.Wheel:
                if (interfaceEnabled)
                    elements.Wheel(next.Place, next.Amount);
                break;
            case Kind.Zoom:
                if (interfaceEnabled)
                    Listeners.Call(Zoomed, next.Amount);
                break;
            case Kind.Back:
                if (!elements.LeaveField())
                    Listeners.Call(BackPressed);
                break;
            case Kind.Text:
                if (interfaceEnabled)
                    elements.Type(next.Letter);
                break;
            case Kind.Edit:
                if (interfaceEnabled)
                    elements.Edit(next.Key, next.IsSelecting);
                break;
        }
    }

    private void ServePress(Event next)
    {
        if (IndexOf(next.Pointer) >= 0 || (!MultiTouch && held.Count > 0) || IsEcho(next))
            return;
        (lastPointer, lastPlace, lastTime) = (next.Pointer, next.Place, Stage.RealTime);
        var touch = new Touch(next.Pointer, next.Place, next.Place, next.Place);
        held.Add(touch);
        if (!interfaceEnabled || !elements.Press(touch))
            Listeners.Call(Down, touch);
    }

    /// <summary>A finger that the system reports a second time, as the mouse.</summary>
    private bool IsEcho(Event next) =>
        next.Pointer != lastPointer
        && Stage.RealTime - lastTime < EchoSeconds
        && Vector2.Distance(next.Place, lastPlace) <= EchoPixels;

    private void ServeMove(Event next)
    {
        var index = IndexOf(next.Pointer);
        if (index < 0 || held[index].Position == next.Place)
            return;
        var touch = held[index] with { Previous = held[index].Position, Position = next.Place };
        held[index] = touch;
        if (!elements.Move(touch))
            Listeners.Call(Moved, touch);
    }

    private void ServeRelease(Event next)
    {
        var index = IndexOf(next.Pointer);
        if (index < 0)
            return;
        var touch = held[index] with
        {
            Previous = held[index].Position,
            Position = next.Place,
            IsInterrupted = next.Kind == Kind.Cancel,
        };
        held.RemoveAt(index);
        if (!elements.Release(touch, touch.IsCancelled))
            Listeners.Call(Up, touch);
        if (next.Kind == Kind.Release)
            Listeners.Call(Lifted, touch);
    }

    private int IndexOf(int pointer) => held.FindIndex(touch => touch.Pointer == pointer);
}
