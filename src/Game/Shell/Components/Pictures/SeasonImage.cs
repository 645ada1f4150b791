using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Exchanges a picture while the map shows a season.</summary>
public sealed class SeasonImage : Component
{
    [Names(NameOf.Picture)]
    public string ThemeImage = "";

    public ImageView? Image;

    /// <summary>The picture that the template shows.</summary>
    private string regularImage = "";

    protected override void OnCreate()
    {
        if (Image != null)
            regularImage = Image.Sprite;
    }

    protected override void OnEnable()
    {
        MapController.OnThemeChanged += OnThemeChanged;
        if (MapController.Instance != null)
            OnThemeChanged(MapController.Instance.State.IsTheme);
    }

    protected override void OnDisable() => MapController.OnThemeChanged -= OnThemeChanged;

    private void OnThemeChanged(bool isTheme)
    {
        if (Image != null)
            Image.Sprite = isTheme ? ThemeImage : regularImage;
    }
}
