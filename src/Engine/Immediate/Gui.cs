using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Controls for tools, drawn anew in each pass: a call draws the control and tells at once what the player has done
/// with it. Works only within the pass of a <see cref="GuiLayer"/>.
/// </summary>
/// <example><c>if (Gui.Button(new(10, 10, 60, 20), "Save")) Save(); count = Gui.TextField(new(80, 10, 30, 20), count,
/// 3);</c></example>
public static class Gui
{
    /// <summary>Sheets have no numbers of their own, unlike windows.</summary>
    private const int SheetId = -1;

    private const float MaxTickBoxSize = 13;

    /// <summary>The name of the picture in content/art, where it is spelt like this.</summary>
    private const string TickPicture = "cheak-mark";

    /// <summary>Between a tick box, a picture and a text.</summary>
    private const float Gap = 3;

    /// <summary>Of a window's title: the room above it, and the height of each of its lines.</summary>
    private const float TitleTop = 2,
        TitleLine = 18;

    /// <summary>Thickness of the line around a text field.</summary>
    private const float FieldEdge = 0.7f;

    /// <summary>
    /// Of the bars that show where one is on a sheet: their thickness, and how far from the edge they begin.
    /// </summary>
    private const float BarWidth = 2,
        BarInset = 3;

    /// <summary>Applies from the next control to the end of the pass.</summary>
    public static GuiSkin Skin
    {
        get => GuiLayer.Pass.Skin;
        set => GuiLayer.Pass.Skin = value;
    }

    /// <summary>
    /// A panel with its title at the top; what the content draws counts from its corner. Only a clear one lets presses
    /// through.
    /// </summary>
    /// <param name="id">A number by which the window is found again in the next pass. Windows with the same number are
    /// told apart by their order.</param>
    public static void Window(int id, GuiArea area, string title, Action content)
    {
        var pass = GuiLayer.Pass;
        var outer = pass.Group;
        pass.Group = outer.GetInner(id, pass.NextOrder(), area, scrolls: false);
        var whole = new GuiArea(0, 0, area.Width, area.Height);
        Box(whole, Skin.Window);
        // An invisible control stops presses on the panel.
        if (Skin.Window.A > 0)
            pass.TakeClickArea(whole);
        if (title.Length > 0)
            pass.TakeText(new GuiArea(0, TitleTop, area.Width, TitleLine * title.Split('\n').Length))
                .Show(title, Skin.Title, TextAlign.Center, Skin.FontSize);
        try
        {
            content();
        }
        finally
        {
            pass.Group = outer;
        }
    }

    /// <summary>A text; one in an area with room for several lines is wrapped.</summary>
    public static void Label(GuiArea area, string text, Color? color = null) =>
        GuiLayer.Pass.TakeText(area).Show(text, color ?? Skin.Text, TextAlign.Left, Skin.FontSize);

    public static void Box(GuiArea area, Color color) => GuiLayer.Pass.TakePicture(area).Show("", color);

    public static void Picture(GuiArea area, string name, float alpha = 1) =>
        GuiLayer.Pass.TakePicture(area).Show(name, Color.White.WithAlpha(alpha));

    /// <returns>Whether it has just been clicked.</returns>
    public static bool Button(GuiArea area, string text)
    {
        var button = GuiLayer.Pass.TakeButton(area);
        button.Show(text, Skin);
        return button.TakeClick();
    }

    /// <summary>A box with a tick; its text or picture stands to the right of it.</summary>
    /// <returns>The new state.</returns>
    public static bool Toggle(GuiArea area, bool isOn, string text, string picture = "")
    {
        var clickArea = GuiLayer.Pass.TakeClickArea(area);
        if (clickArea.TakeClick())
            isOn = !isOn;
        var side = MathF.Min(area.Height, MaxTickBoxSize);
        var box = new GuiArea(area.X, area.Y + (area.Height - side) / 2, side, side);
        var inner = new GuiArea(box.X + 1, box.Y + 1, side - 2, side - 2);
        Box(box, Skin.Edge);
        Box(inner, isOn ? Skin.Button : Skin.Field);
        if (isOn)
            Picture(inner, TickPicture);

        var rest = RightOf(area, side);
        if (picture.Length > 0)
        {
            Picture(rest with { Width = rest.Height }, picture);
            rest = RightOf(rest, rest.Height);
        }

        if (text.Length > 0)
            Label(rest, text);
        return isOn;
    }

    /// <summary>What is left of an area beside something that stands at its left.</summary>
    private static GuiArea RightOf(GuiArea area, float width) =>
        area with
        {
            X = area.X + width + Gap,
            Width = MathF.Max(area.Width - width - Gap, 1),
        };

    /// <param name="area">Where.</param>
    /// <param name="text">What stands in it now.</param>
    /// <param name="limit">Most characters; 0 is no limit.</param>
    /// <returns>What the player has made of it.</returns>
    public static string TextField(GuiArea area, string text, int limit = 0)
    {
        Box(area, Skin.Edge);
        var inner = new GuiArea(
            area.X + FieldEdge,
            area.Y + FieldEdge,
            area.Width - 2 * FieldEdge,
            area.Height - 2 * FieldEdge
        );
        return GuiLayer.Pass.TakeField(inner).Edit(text, limit, Skin);
    }

    /// <summary>
    /// What follows, up to <see cref="EndScroll"/>, lies on a sheet of which a part is seen. Each call needs an
    /// EndScroll of its own.
    /// </summary>
    /// <param name="area">The part of the screen that shows it.</param>
    /// <param name="offset">How far the sheet has been moved to the left and up.</param>
    /// <param name="content">The size of the sheet.</param>
    /// <returns>The new offset.</returns>
    public static Vector2 BeginScroll(GuiArea area, Vector2 offset, Vector2 content)
    {
        var pass = GuiLayer.Pass;
        pass.Group = pass.Group.GetInner(SheetId, pass.NextOrder(), area, scrolls: true);
        return pass.Group.Sheet!.Scroll(offset, content, area);
    }

    public static void EndScroll()
    {
        var pass = GuiLayer.Pass;
        var group = pass.Group;
        if (group is not { Outer: { } outer, Sheet: { } sheet })
            throw new InvalidOperationException("EndScroll without BeginScroll");
        pass.Group = outer;
        DrawScrollBars(group.Area, sheet);
    }

    /// <summary>Bars at the right and lower edge show that there is more, and where one is.</summary>
    private static void DrawScrollBars(GuiArea area, GuiSheet sheet)
    {
        var right = area.X + area.Width - BarInset;
        var bottom = area.Y + area.Height - BarInset;
        if (Bar(area.Height, sheet.Size.Y, sheet.Offset.Y) is { } down)
            Box(new GuiArea(right, area.Y + down.Start, BarWidth, down.Length), Skin.Edge);
        if (Bar(area.Width, sheet.Size.X, sheet.Offset.X) is { } across)
            Box(new GuiArea(area.X + across.Start, bottom, across.Length, BarWidth), Skin.Edge);
    }

    /// <summary>Where a bar begins, and how long it is; none if the whole sheet is seen.</summary>
    private static (float Start, float Length)? Bar(float seen, float all, float offset)
    {
        if (all <= seen)
            return null;
        var length = seen * seen / all;
        return ((seen - length) * Math.Clamp(offset / (all - seen), 0, 1), length);
    }
}
