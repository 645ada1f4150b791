using System.Numerics;

namespace Pelloria.Engine.Tests;

/// <summary>Base of tests with a list that is longer than what is seen of it.</summary>
public abstract class ScrollListTest : InterfaceTest
{
    private const float SeenHeight = 400,
        WholeHeight = 1000;

    /// <summary>How far a list has moved up when its lower end is seen.</summary>
    protected const float LowerEnd = WholeHeight - SeenHeight;

    /// <summary>How far one notch of the wheel moves a list.</summary>
    protected const float WheelStep = 60;

    /// <summary>Makes a list with a button near its upper end, which is what is seen of it at first.</summary>
    protected (ScrollView View, SceneObject Content, Button Button) MakeList()
    {
        var view = Box("view", Vector2.Zero, new Vector2(300, SeenHeight));
        view.Add<ImageView>();
        view.Add<ClipArea>();
        var content = Box("content", Vector2.Zero, new Vector2(300, WholeHeight), view);
        content.Rect!.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new Vector2(0.5f, 1);
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        return (scroll, content, Element<Button>("row", 0, 300, content));
    }
}
