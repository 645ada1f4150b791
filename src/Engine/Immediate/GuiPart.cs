using System.Numerics;

namespace Pelloria.Engine;

/// <summary>The scene object behind an immediate control. It may stand for another control in the next pass.</summary>
internal sealed class GuiPart
{
    private const float SmallestText = 0.75f;

    private readonly SceneObject item;
    private readonly SortingGroup sorting;
    private readonly ImageView? picture;
    private readonly TextView? text;
    private readonly InputField? field;
    private GuiArea area;

    /// <summary>Where it was when the last press began.</summary>
    private GuiArea pressedArea;

    /// <summary>The player has clicked it since the last pass, which asks with <see cref="TakeClick"/>.</summary>
    private bool isClicked;

    /// <summary>The text that the caller got in the last pass.</summary>
    private string returnedText = "";

    internal GuiPart(GuiKind kind, SceneObject holder)
    {
        item = new SceneObject(kind.ToString(), holder);
        item.AddRect();
        sorting = item.Add<SortingGroup>();
        if (kind != GuiKind.Text)
            picture = item.Add<ImageView>();
        switch (kind)
        {
            case GuiKind.Text:
                text = item.Add<TextView>();
                break;
            case GuiKind.Picture:
                picture!.TakesTouches = false;
                break;
            case GuiKind.Button:
                text = item.Add<TextView>();
                AddClickable(showsPress: true);
                break;
            case GuiKind.Toggle:
                // What is seen of it are pictures of their own.
                picture!.Color = Color.Clear;
                AddClickable(showsPress: false);
                break;
            case GuiKind.Field:
                text = MakeFieldText();
                field = item.Add<InputField>();
                (field.Label, field.SelectsAll) = (text, true);
                field.FocusNext = () => GuiTabOrder.FocusAfter(field);
                break;
        }
    }

    private TextView MakeFieldText()
    {
        var label = new SceneObject("text", item);
        var rect = label.AddRect();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        rect.SizeDelta = new Vector2(-4, 0);
        return label.Add<TextView>();
    }

    internal static void Put(SceneObject item, GuiArea area)
    {
        var rect = item.AddRect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.SizeDelta = new Vector2(area.Width, area.Height);
        rect.AnchoredPosition = new Vector2(area.X, -area.Y);
    }

    internal void Place(GuiArea to, int order)
    {
        sorting.SortingOrder = order;
        if (!item.ActiveSelf)
            item.SetActive(true);
        if (to == area)
            return;
        // Now it stands for another field than the one in which the player types.
        if (field is { IsFocused: true })
            Stage.Current.Service<InputService>().Focus(null);
        area = to;
        Put(item, to);
    }

    internal void Hide()
    {
        isClicked = false;
        if (item.ActiveSelf)
            item.SetActive(false);
    }

    internal void ShowPicture(string name, Color color)
    {
        picture!.Sprite = name;
        picture.Color = color;
        picture.KeepAspect = name.Length > 0;
    }

    internal void ShowText(string shown, Color color, TextAlign align, float size)
    {
        (text!.Text, text.Color, text.Align) = (shown, color, align);
        (text.FontSize, text.SmallestSize) = (size, size * SmallestText);
        text.Wrap = area.Height > size * 3;
    }

    /// <summary>A press only counts if this object stood for the same control when it began.</summary>
    internal bool TakeClick()
    {
        var isMeant = isClicked && pressedArea == area;
        isClicked = false;
        return isMeant;
    }

    /// <param name="now">The text that the caller has.</param>
    /// <returns>The text with what has been typed since the last pass.</returns>
    internal string EditText(string now, int limit, GuiSkin skin)
    {
        field!.Limit = limit;
        (text!.Color, text.Align, text.FontSize) = (skin.Text, TextAlign.Left, skin.FontSize);
        // What the caller has changed counts more than what was typed.
        if (now != returnedText)
            field.Text = now;
        returnedText = field.Text;
        return returnedText;
    }

    private void AddClickable(bool showsPress)
    {
        var clickable = item.Add<Clickable>();
        clickable.Part = this;
        clickable.PressedLook = showsPress;
    }

    private sealed class Clickable : Pressable
    {
        internal GuiPart Part { get; set; } = null!;

        protected internal override void OnPress(Touch touch)
        {
            Part.pressedArea = Part.area;
            base.OnPress(touch);
        }

        protected internal override void OnClick() => Part.isClicked = true;
    }
}
