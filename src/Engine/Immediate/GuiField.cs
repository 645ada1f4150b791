using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A field among immediate controls, in which the player types.</summary>
internal sealed class GuiField : GuiPart
{
    /// <summary>Left of the text and right of it.</summary>
    private const float Margin = 2;

    private readonly ImageView background;
    private readonly TextView label;
    private readonly InputField field;

    /// <summary>
    /// The text that the caller got in the last pass. If the caller comes with another one, that was not typed here.
    /// </summary>
    private string returnedText = "";

    internal GuiField(SceneObject holder)
        : base("Field", holder)
    {
        background = Item.Add<ImageView>();
        label = MakeLabel();
        field = Item.Add<InputField>();
        field.Label = label;
        field.SelectAllOnFocus = true;
        field.FocusNext = () => GuiTabOrder.FocusAfter(field);
    }

    private TextView MakeLabel()
    {
        var holder = new SceneObject("text", Item);
        var rect = holder.GetOrAddRect();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        rect.SizeDelta = new Vector2(-2 * Margin, 0);
        return holder.Add<TextView>();
    }

    /// <summary>The player does not go on typing in another field than the one that was clicked.</summary>
    protected override void OnMove()
    {
        if (field.IsFocused)
            Stage.Current.Service<InputService>().Focus(null);
    }

    /// <param name="text">The text that the caller has. If the caller has changed it, what was typed is lost.</param>
    /// <param name="limit">Most characters; 0 is no limit.</param>
    /// <returns>The text with what has been typed since the last pass.</returns>
    internal string Edit(string text, int limit, GuiSkin skin)
    {
        background.Color = skin.Field;
        (label.Color, label.Align, label.FontSize) = (skin.Text, TextAlign.Left, skin.FontSize);
        field.MaxLength = limit;
        if (text != returnedText)
            field.Text = text;
        returnedText = field.Text;
        return returnedText;
    }
}
