using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Covers the main scene with a picture while it is drawn for the first time. For editions without the
/// <see cref="SplashScreen"/>, which does this here.
/// </summary>
public sealed class MainSceneCover : Component
{
    /// <summary>The number of the picture is stored under this key. Devices have it with the space at its end.</summary>
    private const string PictureKey = "LoadingIcecream ";

    /// <summary>Parts of the first child, numbered from 1.</summary>
    private const string Pictures = "LoadingScreen-Content/Loading-Content-";

    private const float ShowTime = 0.6f;

    /// <summary>
    /// Easter is the only season whose cover has numbered pictures. While seasons are switched off, every cover has
    /// them, except in summer. Without them the cover shows only what its template shows by itself.
    /// </summary>
    private static bool HasNumberedPicture
    {
        get
        {
            var isEaster = Seasons.Current.Contains("Easter");
            var isSummer = Seasons.Current.Contains("Summer");
            return Seasons.AreOn ? isEaster : !isSummer;
        }
    }

    protected override void OnStart()
    {
        if (HasNumberedPicture && Object.Children is [var first, ..])
            first.ShowPart(Pictures + Settings.GetInt(PictureKey, 1), true);
        CallLater(nameof(End), ShowTime);
    }

    public void End() => Destroy(Object);

    public void HidePicture()
    {
        if (Object.Children is [var first, ..])
            first.SetActive(false);
    }
}
