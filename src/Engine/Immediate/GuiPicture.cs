namespace Pelloria.Engine;

/// <summary>A picture or a plain colour among immediate controls. Presses go through it.</summary>
internal sealed class GuiPicture : GuiPart
{
    private readonly ImageView image;

    internal GuiPicture(SceneObject holder)
        : base("Picture", holder)
    {
        image = Item.Add<ImageView>();
        image.TakesTouches = false;
    }

    /// <param name="name">Empty for a plain colour.</param>
    internal void Show(string name, Color color)
    {
        image.Sprite = name;
        image.Color = color;
        image.KeepAspect = name.Length > 0;
    }
}
