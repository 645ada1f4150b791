using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The bar that fills with the score, and the three places for stars at it. Stars have the numbers 1 to 3.
/// </summary>
internal static class StarBar
{
    private static SceneObject? Panel => LevelScreen.Instance == null ? null : LevelScreen.Instance.StarPanel;

    /// <summary>The part of the bar that fills.</summary>
    internal static ImageView? Filling
    {
        get
        {
            var filling = Panel == null ? null : Panel.Find("barfill");
            return filling == null ? null : filling.Get<ImageView>();
        }
    }

    internal static SceneObject? Place(int star) => Panel == null ? null : Panel.Find($"star-panel-{star}/star-enable");

    internal static void Light(int star) => Show(star, isLit: true);

    private static void Show(int star, bool isLit)
    {
        var place = Place(star);
        if (place == null)
            return;
        if (place.Get<Visual>() is { } picture)
            picture.Enabled = isLit;
        place.SetActive(isLit);
    }

    /// <summary>The level has ended: empties the bar, and puts out the stars and their glow.</summary>
    internal static void Clear(LevelScreen screen)
    {
        EmptyBar(isShown: false);
        for (var star = 1; star <= Score.MaxStars; star++)
            Show(star, isLit: false);
        if (screen.TopPanel == null)
            return;
        foreach (var glow in StarFigures.All)
            screen.TopPanel.ShowPart(glow, false);
    }

    /// <param name="isShown">False between two levels.</param>
    internal static void EmptyBar(bool isShown)
    {
        var filling = Filling;
        if (filling == null)
            return;
        filling.FillAmount = 0;
        filling.Enabled = isShown;
    }
}
