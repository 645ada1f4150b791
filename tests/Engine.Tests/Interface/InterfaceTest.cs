using System.Numerics;

namespace Pelloria.Engine.Tests;

/// <summary>Base of tests that press, drag and type in an interface which they build themselves.</summary>
public abstract class InterfaceTest : StageTest
{
    private readonly Screen screen;

    protected InterfaceTest()
    {
        Root = new SceneObject("canvas");
        Root.Add<Canvas>();
        screen = Root.Add<Screen>();
        Input = Stage.Service<InputService>();
    }

    /// <summary>The object "canvas", in which all elements lie. The middle of the window is 0, 0.</summary>
    protected SceneObject Root { get; }

    protected InputService Input { get; }

    /// <summary>What elements have called on the canvas, such as "close buy".</summary>
    protected List<string> Calls => screen.Calls;

    protected SceneObject Box(string name, Vector2 place, Vector2 size, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent ?? Root);
        made.GetOrAddRect().SizeDelta = size;
        made.AnchoredPosition = place;
        return made;
    }

    /// <summary>Makes an element of 100 x 50 units.</summary>
    protected T Element<T>(string name, float x, float y, SceneObject? parent = null)
        where T : Component, new()
    {
        var made = Box(name, new Vector2(x, y), new Vector2(100, 50), parent);
        made.Add<ImageView>();
        return made.Add<T>();
    }

    protected Vector2 PixelOf(SceneObject item) => Stage.View.ToPixel(new Vector2(item.Position.X, item.Position.Y));

    /// <summary>Presses the middle of an object, and lets go there.</summary>
    protected void Tap(SceneObject item) => Drag(PixelOf(item), PixelOf(item));

    /// <summary>Moves a finger from one pixel to another.</summary>
    /// <param name="steps">Frames on the way.</param>
    /// <param name="release">False if the finger stays down.</param>
    protected void Drag(Vector2 from, Vector2 to, int steps = 6, bool release = true)
    {
        Input.Press(1, from);
        Stage.Step();
        for (var i = 1; i <= steps; i++)
        {
            Input.Move(1, Vector2.Lerp(from, to, i / (float)steps));
            Stage.Step();
        }

        if (!release)
            return;
        Input.Release(1, to);
        Stage.Step();
    }

    /// <summary>Has the methods that elements call by their names.</summary>
    private sealed class Screen : Component
    {
        public List<string> Calls { get; } = [];

        private void OnClose(Button button) => Calls.Add("close " + button.Object.Name);

        private void OnItem(SceneObject item) => Calls.Add("item " + item.Name);

        private void AddMoves(int count) => Calls.Add("moves " + count);

        private void OnSwitch(bool on) => Calls.Add("switch " + on);

        private void OnName(string text) => Calls.Add("name " + text);

        private IEnumerator<Wait> Slowly()
        {
            yield return Wait.Frame;
            Calls.Add("slowly");
        }
    }
}
