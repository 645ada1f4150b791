/*
 * Switches an image between its template's sprite, remembered at creation, and ThemeImage,
 * following season changes only while enabled.
 */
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
        // Taken before any exchange, since afterwards the sprite could already be ThemeImage.
        if (Image != null)
            regularImage = Image.Sprite;
    }

    protected override void OnEnable()
    {
        SeasonOnMap.OnSeasonChanged += OnSeasonChanged;
        // Catches up with changes missed while disabled; without a map, the picture waits for the
        // next event.
        if (MapController.Instance != null)
            OnSeasonChanged(MapController.Instance.State.IsSeason);
    }

    protected override void OnDisable() => SeasonOnMap.OnSeasonChanged -= OnSeasonChanged;

    private void OnSeasonChanged(bool isSeason)
    {
        if (Image != null)
            Image.Sprite = isSeason ? ThemeImage : regularImage;
    }
}
