using System.Numerics;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Base of tests with a list that shows 400 of its 1,000 units, and has a button near its upper end.
/// </summary>
public abstract class ScrollListTest : InterfaceTest
{
    /// <summary>Makes a list that shows 400 of its 1,000 units, with a button near its upper end.</summary>
    protected (ScrollView View, SceneObject Content, Button Button) List()
    {
        var view = Box("view", Vector2.Zero, new Vector2(300, 400));
        view.Add<ImageView>();
        view.Add<ClipArea>();
        var content = Box("content", Vector2.Zero, new Vector2(300, 1000), view);
        content.Rect!.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new Vector2(0.5f, 1);
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        return (scroll, content, Element<Button>("row", 0, 300, content));
    }
}
