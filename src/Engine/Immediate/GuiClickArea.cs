namespace Pelloria.Engine;

/// <summary>An invisible immediate control that takes clicks. What is seen there are controls of their own.</summary>
internal class GuiClickArea : GuiPart
{
    /// <summary>Where it was when the last press began.</summary>
    private GuiArea pressedArea;

    /// <summary>
    /// The player has clicked it since the last pass. The next one asks with <see cref="TakeClick"/>.
    /// </summary>
    private bool isClicked;

    /// <summary>
    /// For a <see cref="Gui.Toggle"/>, whose box and text are drawn over this. A <see cref="Gui.Window"/> has one below
    /// its controls, so that no press goes through.
    /// </summary>
    internal GuiClickArea(SceneObject holder)
        : this("Toggle", holder)
    {
        Background.Color = Color.Clear;
        AddClickable(showsPress: false);
    }

    /// <summary>For controls that are seen themselves. They call <see cref="AddClickable"/>.</summary>
    protected GuiClickArea(string name, SceneObject holder)
        : base(name, holder) => Background = Item.Add<ImageView>();

    protected ImageView Background { get; }

    /// <summary>
    /// Tells of a click once. Each pass gives these objects to its controls anew. So a press only counts if this one
    /// lay in the same place when it began: else another control was meant.
    /// </summary>
    internal bool TakeClick()
    {
        var isMeant = isClicked && pressedArea == Area;
        isClicked = false;
        return isMeant;
    }

    internal override void Hide()
    {
        isClicked = false;
        base.Hide();
    }

    protected void AddClickable(bool showsPress)
    {
        var clickable = Item.Add<Clickable>();
        clickable.Part = this;
        clickable.PressedLook = showsPress;
    }

    private sealed class Clickable : Pressable
    {
        internal GuiClickArea Part { get; set; } = null!;

        protected internal override void OnPress(Touch touch)
        {
            Part.pressedArea = Part.Area;
            base.OnPress(touch);
        }

        protected internal override void OnClick() => Part.isClicked = true;
    }
}
