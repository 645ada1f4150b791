using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Covers the game for a moment with a picture, while its first screen is being drawn. Editions without a
/// <see cref="SplashScreen"/> begin like this.
/// </summary>
public sealed class StartCover : Component
{
    private const float ShowTime = 0.6f;

    /// <summary>Settings key: which of several pictures is shown, from 1. The key really ends with a space.</summary>
    private const string PictureKey = "LoadingIcecream ";

    /// <summary>
    /// There are several pictures while the season is off, except in a version made for summer; while it is on, only in
    /// one made for Easter. Any other cover has only the one that its template shows.
    /// </summary>
    private static bool HasSeveralPictures =>
        Seasons.AreOn ? Seasons.Current.Contains("Easter") : !Seasons.Current.Contains("Summer");

    protected override void OnStart()
    {
        if (HasSeveralPictures)
            Object.ShowPart($"picture-{Settings.GetInt(PictureKey, 1)}", isShown: true);
        Destroy(Object, ShowTime);
    }
}
